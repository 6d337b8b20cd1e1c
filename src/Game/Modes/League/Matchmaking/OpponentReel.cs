namespace Sproutmere;

/// <summary>Cards that race past like the pictures of a slot machine, slow down, and stop with a chosen one in the middle.</summary>
public sealed class OpponentReel : Component
{
    public const int CardCount = 6;

    // Units
    private const float Distance = 440;
    private const float LeftEnd = -1000; // where a card goes back to the right end
    private const float SlowDownDistance = 450;
    private const float Overshoot = 100;

    // Units a second
    private const float MoveSpeed = 3000;
    private const float LeastSpeed = 500;

    private const float OvershootSeconds = 0.12f;
    private const float ReturnSeconds = 0.35f;

    private readonly MMParticipantHud[] _cards = [.. Enumerable.Range(0, CardCount).Select(_ => MMParticipantHud.Template())];
    private int _target;
    private float _freeSeconds;

    /// <summary>The chosen card has come to the middle.</summary>
    public event Action Arrived;

    public static OpponentReel Template() => Ui.View<OpponentReel>(reel =>
        Ui.Area([.. reel._cards.Select(card => card.At().Object)]).Also(new Clip()));

    /// <param name="opponents">One for each card, the chosen one first.</param>
    /// <param name="seconds">The time before the cards slow down.</param>
    public void StartScrolling(IReadOnlyList<PvPOpponentProfile> opponents, PvPLeagueData league, float seconds)
    {
        _target = Loop.Random.Range(0, CardCount);
        _freeSeconds = seconds;
        foreach (var (index, opponent) in opponents.Index())
        {
            var card = _cards[(_target + index) % CardCount];
            card.Object.Active = true;
            card.Show(opponent.name, opponent.avatar, league, opponent.crownAmount);
        }

        foreach (var (index, card) in _cards.Index())
            card.Rect.AnchoredPosition = new(index * Distance, 0);
        Enabled = true;
    }

    protected override void OnUpdate()
    {
        var time = Loop.Time.Delta;
        _freeSeconds -= time;
        if (Loop.Input.IsPressed) // by somebody who has seen it before
        {
            Settle();
            return;
        }

        if (_freeSeconds > 0)
        {
            Move(MoveSpeed * time);
            return;
        }

        // Nobody else shall stand in the picture.
        _cards[(_target + 1) % CardCount].Object.Active = _cards[(_target + CardCount - 1) % CardCount].Object.Active = false;
        var way = _cards[_target].Rect.AnchoredPosition.X;
        var step = SpeedAt(MathF.Abs(way)) * time;
        if (way >= 0 && way <= step)
            Settle();
        else
            Move(step);
    }

    private static float SpeedAt(float distance) => float.Lerp(LeastSpeed, MoveSpeed, MathF.Min(1, MathF.Pow(distance / SlowDownDistance, 2)));

    private void Move(float way)
    {
        foreach (var card in _cards)
            card.Rect.AnchoredPosition -= new Vector2(way, 0);
        foreach (var card in _cards)
        {
            if (card.Rect.AnchoredPosition.X < LeftEnd)
                card.Rect.AnchoredPosition = new(_cards.Max(other => other.Rect.AnchoredPosition.X) + Distance, 0);
        }
    }

    // The reel runs a little too far, and back.
    private void Settle()
    {
        Enabled = false;
        foreach (var (index, card) in _cards.Index())
            card.Object.Active = index == _target;
        var place = _cards[_target].Rect;
        place.AnchoredPosition = Vector2.Zero;
        this.Sequence()
            .Append(place.MoveAnchoredXTo(-Overshoot, OvershootSeconds).Ease(Ease.OutQuad))
            .Append(place.MoveAnchoredXTo(0, ReturnSeconds).Ease(Ease.OutBack, 1.4f));
        Arrived?.Invoke();
    }
}
