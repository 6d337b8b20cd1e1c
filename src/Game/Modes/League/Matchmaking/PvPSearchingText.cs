using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Tells that an opponent is looked for, with dots that come one after another.</summary>
public sealed class PvPSearchingText : Component
{
    private const float SecondsPerDot = 0.4f;
    private const int Dots = 3; // at the end of the text

    private readonly LocalizedRichText _text = Ui.Label(searching_for_opponent, 62);
    private double _startedAt;

    public static PvPSearchingText Template() => Ui.View<PvPSearchingText>(search => Ui.Area(search._text).Size(1000, 100));

    public void ActivateSearching()
    {
        Enabled = true;
        _startedAt = Loop.Time.Seconds;
        _text.SetKey(searching_for_opponent).SetText();
    }

    public void ShowFound()
    {
        Enabled = false;
        _text.VisibleCharacters = int.MaxValue;
        _text.SetKey(opponent_found).SetText();
        _text.Transform.PunchScale(0.2f, 0.5f);
    }

    protected override void OnUpdate()
    {
        var steps = (int)((Loop.Time.Seconds - _startedAt) / SecondsPerDot);
        _text.VisibleCharacters = _text.CharacterCount - Dots + steps % (Dots + 1);
    }
}
