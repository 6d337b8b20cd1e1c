namespace Sproutmere;

/// <summary>What a player says, below his name plate: a message in a bubble, or a moving face.</summary>
public sealed class EmojiView : Component
{
    private const float PopSeconds = 0.15f;

    private Label _message;
    private Image _face;
    private Sequence _showing;
    private bool _isOpponent;
    private PvPChatSettings _settings;

    public event Action Gone;

    public static EmojiView Template(bool isOpponent)
    {
        var name = isOpponent ? "enemy" : "player";
        return Ui.View<EmojiView>(view =>
        {
            view._isOpponent = isOpponent;
            return Ui.Area(
                Placed(Ui.Row(0, (view._message = Ui.Label("", new TextStyle { Size = 46, Ink = Color.Clear }))
                    .On($"icons/ui/bubble-{name}", new(44, 22, 44, 34))
                    .With(Placed(Ui.Image($"icons/ui/bubble-{name}-tail-up").At(top: -38), 44)))),
                Placed((view._face = Ui.Image("icons/emoji/happy")).Size(190).At(top: 0), 12)).Size(10, 110).Hidden();
        });

        T Placed<T>(T part, float distance = 0) where T : IPart => isOpponent ? part.At(right: distance) : part.At(left: distance);
    }

    public void Construct(PvPChatSettings settings) => _settings = settings;

    public void Show(PvPEmojiType type)
    {
        var words = type.GetWords();
        _message.Object.Active = words != null;
        _face.Object.Active = words == null;
        if (words is { } key)
        {
            _message.Text = LocalizationService.Get(key);
            _message.Style = _message.Style with { Fill = _settings.GetEmoji(type).textColor[_isOpponent ? 0 : 1] };
        }
        else
            _face.Picture = Art.Get(type.GetPicture());

        _showing?.Kill();
        Object.Active = true;
        Transform.LocalScale = Vector2.Zero;
        _showing = this.Sequence().Append(Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack));
        if (words == null)
            _showing.Append(Move(type));
        _showing.Insert(_settings.EmojiDuration, Transform.ScaleTo(0, PopSeconds).Ease(Ease.InBack)).Then(() =>
        {
            Object.Active = false;
            Gone?.Invoke();
        });
    }

    /// <summary>Happy hops, sad sinks, shocked shakes, angry trembles.</summary>
    private Tween Move(PvPEmojiType type)
    {
        var (face, place) = (_face.Rect, _face.Rect.AnchoredPosition);
        return type switch
        {
            PvPEmojiType.Face_Happy => face.JumpAnchoredTo(place, 50, 1.5f, 4),
            PvPEmojiType.Face_Sad => face.MoveAnchoredYTo(place.Y - 22, 0.8f).Ease(Ease.InOutSine).Loops(2, LoopType.Yoyo),
            PvPEmojiType.Face_Shocked => face.PunchScale(0.3f, 1.2f),
            _ => face.ShakeRotation(14, 1.8f, 24),
        };
    }
}
