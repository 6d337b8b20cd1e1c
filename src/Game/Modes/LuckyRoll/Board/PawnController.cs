namespace Sproutmere.LuckyRoll;

/// <summary>The ladybird that hops along the road.</summary>
public sealed class PawnController : Component
{
    private const float Height = 141; // units
    private const float FeetBelowTile = 6;
    private const float TileMoveDuration = 0.26f; // seconds
    private const float JumpPower = 90; // units that it rises in a jump
    private const float BigJump = 2; // times as long, and as high

    private readonly Rig _figure = Ui.Figure("pawn", Height);
    private readonly Animator _animator = new();
    private readonly FadeText _stepsText = Ui.FadeText(new FadeText { Style = Ui.Golden(84), Rise = 60, Duration = 0.6f });
    private readonly PawnArrow _arrow = PawnArrow.Template();
    private HapticManager _hapticManager;

    private Vector2 Place
    {
        get => Rect.AnchoredPosition * new Vector2(1, -1);
        set => Rect.AnchoredPosition = value * new Vector2(1, -1);
    }

    public static PawnController Template() => Ui.View<PawnController>(pawn =>
        Ui.Area(pawn._figure.Also(pawn._animator).At(), pawn._arrow.At(bottom: 150), pawn._stepsText.CentreAt(90, -90)).Size(0).CentreAt(0, 0));

    public void Construct(HapticManager hapticManager) => _hapticManager = hapticManager;

    /// <summary>Puts it on a tile at once.</summary>
    public void PlaceOn(Tile tile)
    {
        Place = tile.Place + new Vector2(0, FeetBelowTile);
        tile.OnInitialStay();
    }

    /// <summary>Hops from tile to tile. The last hop is a great one if something precious lies there.</summary>
    /// <param name="onStep">Runs on each tile.</param>
    public async Task Move(Tile start, IReadOnlyList<Tile> route, Action<Tile> onStep)
    {
        _arrow.SetState(false);
        start.OnLeave();
        start.SetDirection();
        for (var i = 0; i < route.Count; i++)
        {
            var stepsLeft = route.Count - 1 - i;
            await JumpTo(route[i], isBig: stepsLeft == 0 && route[i].IsPrecious);
            onStep(route[i]);
            if (stepsLeft == 0)
                break;

            route[i].OnPass();
            route[i].SetDirection();
            AudioManager.Instance.PlaySound(AudioType.JumpOnThePath);
            _hapticManager.Vibrate(HapticType.Light);
            _stepsText.Play($"{stepsLeft}");
        }

        route[^1].OnStay();
        AudioManager.Instance.PlaySound(AudioType.StopOnThePath);
        _arrow.SetState(true);
    }

    private async Task JumpTo(Tile tile, bool isBig)
    {
        var (from, to) = (Place, tile.Place + new Vector2(0, FeetBelowTile));
        var (size, height) = isBig ? (BigJump, JumpPower * BigJump) : (1, JumpPower);
        Face(to - from, isBig);
        await this.Animate(0, 1, TileMoveDuration * size, share =>
        {
            Place = Vector2.Lerp(from, to, share);
            _figure.Height = height * 4 * share * (1 - share) / _figure.Transform.LocalScale.Y;
        }).Ease(Ease.Linear).Task;
    }

    private void Face(Vector2 way, bool isBig)
    {
        var isSideways = MathF.Abs(way.X) >= MathF.Abs(way.Y);
        var (side, jump) = isSideways ? ("Side", "SideJump") : way.Y < 0 ? ("Back", "BackJump") : ("Front", "JumpFront");
        var scale = _figure.Transform.LocalScale.Y;
        _figure.Transform.LocalScale = new(isSideways && way.X < 0 ? -scale : scale, scale);
        _animator.Idle = $"{side}Idle";
        _animator.Play(isBig ? $"{jump}Big" : jump);
    }
}
