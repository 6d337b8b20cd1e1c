namespace TobHelper;

/// <summary>A label that counts down once a second, even while the game is paused.</summary>
public sealed class RemainingTimeLabel : Label
{
    private Func<float> _fetcher;
    private float _duration; // seconds
    private float _timePass;

    /// <summary>After each step.</summary>
    public event Action<RemainingTimeLabel> OnTick;

    /// <summary>After the step that reaches 0.</summary>
    public event Action<RemainingTimeLabel> OnFinish;

    /// <summary>Stands around the time: "Free in {0}".</summary>
    public LocalizationKey? Sentence { get; set; }

    /// <summary>Reads "Resets in", and is exact to the second.</summary>
    public bool IsReset { get; set; }

    /// <summary>Shows three units in place of two.</summary>
    public bool IsLong { get; set; }

    /// <summary>Seconds.</summary>
    public float RemainingTime { get; private set; }

    /// <summary>The share that is left, once the whole <see cref="SetDuration">duration</see> is known.</summary>
    public float RemainingRatio => RemainingTime / _duration;

    /// <summary>Shows that share. Optional.</summary>
    public Image Ring { get; set; }

    /// <summary>Sets how long the whole wait is.</summary>
    public void SetDuration(float duration)
    {
        _duration = duration;
        ShowRatio();
    }

    public void SetRemainingTime(float remainingTime)
    {
        RemainingTime = remainingTime;
        var time = IsReset
            ? TimeSpan.FromSeconds(Math.Max(0, remainingTime)).ToRemainingTimeString()
            : IsLong ? RichTextExtension.GetLongRemainingTimeString(remainingTime) : RichTextExtension.GetRemainingTimeString(remainingTime);
        Text = Sentence is { } sentence ? LocalizationService.Get(sentence, time) : time;
        ShowRatio();
    }

    /// <summary>Sets where the remaining time comes from, now and at each step.</summary>
    public void SetRemainingTimeFetcher(Func<float> fetcher)
    {
        _fetcher = fetcher;
        SetRemainingTime(fetcher());
    }

    protected override void OnEnabled()
    {
        _timePass = 0;
        if (_fetcher != null)
            SetRemainingTime(_fetcher());
    }

    protected override void OnUpdate()
    {
        if (RemainingTime <= 0)
            return;

        _timePass += Loop.Time.UnscaledDelta;
        if (_timePass < 1)
            return;

        _timePass -= 1;
        SetRemainingTime(_fetcher?.Invoke() ?? RemainingTime - 1);
        OnTick?.Invoke(this);
        if (RemainingTime <= 0)
            OnFinish?.Invoke(this);
    }

    private void ShowRatio()
    {
        if (Ring != null && _duration > 0)
            Ring.Amount = Math.Clamp(RemainingRatio, 0, 1);
    }
}
