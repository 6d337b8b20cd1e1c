using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>Lets the player choose what a golden die shall show. Under each face lies the tile to which it leads.</summary>
public sealed class DiceGoldenChooseView : IPopup, IOnDemand
{
    private const int Faces = 6;
    private const float CellSize = 230;
    private const float CellHeight = 304; // with the tile
    private const float TileMiddle = 248;
    private const float SecondsBetweenFaces = 0.04f;

    private readonly List<BaseButton> _buttons = [];
    private readonly List<SceneObject> _targets = [];
    private BaseButton _cancelButton;
    private Action<int> _onNumberSelected;
    private BoardController _board;

    protected internal override IReadOnlyList<Enum> Spotlights => [DiceType.Golden];

    protected override Action WayBack => _cancelButton.Click;

    public static SceneObject Template() => Ui.Overlay<DiceGoldenChooseView>(popup =>
    {
        for (var face = 1; face <= Faces; face++)
        {
            var (number, die) = (face, Ui.Image($"dice/golden-{face}"));
            var button = new BaseButton { ClickSound = AudioType.GoldenDiceSelection };
            button.Clicked += () => popup.Choose(number);
            popup._buttons.Add(button);
            var target = Ui.Area().Size(0).CentreAt(CellSize / 2, TileMiddle);
            popup._targets.Add(target);
            Ui.Area(Ui.Image("ui/square-blue").Size(CellSize, CellSize * 1.07f).At(top: 0), die.CentreAt(CellSize / 2, CellSize * 0.4f), target)
                .Size(CellSize, CellHeight).Also(button);
        }

        var faces = Ui.Grid(3, 76, [.. popup._buttons.Select(button => button.Object)]);
        faces.Spacing = new(76, 20);

        return
        [
            Ui.Backdrop(),
            Ui.Ribbon(Ui.Label(pick_a_number, 66), "blue", 800).CentreAt(540, 610),
            faces.CentreAt(540, 1034),
            (popup._cancelButton = Ui.Button(cancel, ButtonColor.Blue)).Size(400, 124).CentreAt(540, 1476),
        ];
    });

    public void Construct(BoardController board) => _board = board;

    /// <param name="onNumberSelected">Doesn't run if the player changes his mind.</param>
    public void Show(Action<int> onNumberSelected)
    {
        _onNumberSelected = onNumberSelected;
        Show();
    }

    protected override void OnInit() => _cancelButton.Clicked += Hide;

    protected override void OnBeforeShow()
    {
        foreach (var (place, button) in _buttons.Index())
        {
            _targets[place].DestroyChildren();
            _targets[place].With(Tile.Template(_board.FindTarget(place + 1), Vector2.Zero));
            button.Transform.KillTweens();
            button.Transform.LocalScale = Vector2.Zero;
            button.Transform.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Delay(place * SecondsBetweenFaces).Unscaled();
        }
    }

    public void Choose(int face)
    {
        Hide();
        _onNumberSelected(face);
    }
}
