namespace Sproutmere.LuckyRoll;

/// <summary>A tile of the road with what lies on it. It gives way under the pawn.</summary>
public sealed class Tile : Component
{
    private const float Descent = 12; // units
    private const float MoveSeconds = 0.15f;
    private const float TurnSeconds = 0.25f;
    private const float SignSeconds = 0.8f;
    private const float SignRise = 130;

    private readonly SceneObject _body = Ui.Area();
    private readonly Particles _dust = Ui.Effect("dust");
    private readonly Particles _landing = Ui.Effect("summon-landing");
    private readonly Sprite _ground = new();
    private readonly Image _icon = Ui.Image("icons/gift");
    private readonly Label _amountText = Ui.Label("", 34);
    private readonly Image _straight = Ui.Image("dice/arrow-straight");
    private readonly Image _up = Ui.Image("dice/arrow-up");
    private readonly Image _sign = Ui.Image("dice/notifier"); // says to a pawn that rests here where it will go
    private int _index;
    private TileManager _tiles;
    private BoardController _board;
    private RewardManager _rewardManager;

    /// <summary>Its middle, from the upper left corner of the screen.</summary>
    public Vector2 Place { get; private set; }

    public TileData Data => _tiles.GetData(_index);

    /// <summary>Whether the pawn makes a great jump to get there.</summary>
    public bool IsPrecious => Data.type == TileType.Reward
        && (IsHigh(Data.rarity) || IsHigh(_rewardManager.GetRewardRarity(_tiles.GetReward(_index))));

    /// <summary>Where rewards fly from.</summary>
    public SceneObject Goods => _icon;

    public static Tile Template(int index, Vector2 place) => Ui.View<Tile>(tile =>
    {
        (tile._index, tile.Place) = (index, place);
        return Ui.Area(
                tile._body.With(
                    tile._ground.Put(),
                    tile._icon.Size(84).CentreAt(64, 40).Hidden(),
                    tile._amountText.At(right: 4, bottom: 0),
                    tile._straight.CentreAt(64, 46).Hidden(),
                    tile._up.CentreAt(64, 46).Hidden(),
                    tile._sign.CentreAt(64, 30).Hidden()),
                tile._dust.CentreAt(64, 50),
                tile._landing.CentreAt(64, 40))
            .Size(128, 108).CentreAt(place.X, place.Y);
    });

    public void Construct(TileManager tiles, BoardController board, RewardManager rewardManager) =>
        (_tiles, _board, _rewardManager) = (tiles, board, rewardManager);

    public void OnPass()
    {
        _dust.Play();
        _body.Transform.KillTweens();
        this.Sequence()
            .Append(_body.Transform.MoveLocalYTo(-Descent, MoveSeconds * 2 / 3).Ease(Ease.OutQuad))
            .Append(_body.Transform.MoveLocalYTo(0, MoveSeconds * 2 / 3).Ease(Ease.OutQuad));
    }

    public void OnStay()
    {
        Sink(MoveSeconds);
        _landing.Play();
        if (Data.type == TileType.Direction)
            ShowWay();
    }

    /// <summary>The pawn was here before the player came.</summary>
    public void OnInitialStay() => Sink(0);

    /// <summary>The pawn goes on.</summary>
    public void OnLeave()
    {
        _body.Transform.KillTweens();
        _body.Transform.MoveLocalYTo(0, MoveSeconds).Ease(Ease.OutQuad);
    }

    /// <summary>Points to where the pawn will go next from here.</summary>
    public void SetDirection(float seconds = TurnSeconds)
    {
        if (Data.type != TileType.Direction)
            return;

        var (old, present) = _board.GoesUpNext ? (_straight, _up) : (_up, _straight);
        old.Transform.ScaleTo(0, seconds).Then(() => old.Object.Active = false);
        present.Object.Active = true;
        present.Transform.ScaleTo(1, seconds).Ease(Ease.OutBack);
    }

    protected override void OnCreated()
    {
        _ground.Picture = Art.Get($"dice/tile-{Data.rarity}".ToLowerInvariant());
        switch (Data.type)
        {
            case TileType.Reward:
                var reward = _tiles.GetReward(_index);
                _icon.Picture = _rewardManager.GetIcon(reward);
                _icon.Object.Active = true;
                _amountText.Text = RewardManager.GetAmountText(reward);
                break;
            case TileType.Multiplier:
                _body.With(new Sprite { Picture = Art.Get("dice/sign-collect") }.Put());
                break;
            case TileType.Direction:
                _straight.Transform.LocalScale = _up.Transform.LocalScale = Vector2.Zero;
                SetDirection(0);
                break;
        }
    }

    private static bool IsHigh(Rarity rarity) => rarity is Rarity.Epic or Rarity.Legendary or Rarity.Mythical;

    private void Sink(float seconds)
    {
        _body.Transform.KillTweens();
        _body.Transform.MoveLocalYTo(-Descent, seconds).Ease(Ease.OutQuad);
    }

    private void ShowWay()
    {
        _sign.Transform.LocalRotation = _board.GoesUpNext ? 0 : 90;
        _sign.Alpha = 1;
        _sign.Object.Active = true;
        var place = _sign.Rect.AnchoredPosition;
        this.Sequence()
            .Append(_sign.Rect.MoveAnchoredYTo(place.Y + SignRise, SignSeconds).Ease(Ease.OutQuad))
            .Join(_sign.FadeTo(0, SignSeconds).Ease(Ease.InQuad))
            .Finally(() => (_sign.Rect.AnchoredPosition, _sign.Object.Active) = (place, false));
    }
}
