namespace Sproutmere.Garden;

/// <summary>The padlock on a vase.</summary>
public sealed class Lock : Component
{
    private const float RevealSeconds = 0.2f;
    private const float RattleSeconds = 0.5f;
    private const float OpenSeconds = 0.35f;

    private readonly Image _lock = Ui.Image("icons/lock").Size(110);
    private readonly Particles _sparks = Ui.Effect("upgrade");

    public static Lock Template()
    {
        var padlock = new Lock();
        return Ui.Area(padlock._sparks, padlock._lock).Size(0).Hidden().Add(padlock);
    }

    public void Reveal()
    {
        Object.Active = true;
        _lock.Transform.LocalScale = Vector2.Zero;
        _lock.Transform.ScaleTo(1, RevealSeconds).Ease(Ease.OutBack);
    }

    /// <summary>Springs open and falls off.</summary>
    public async Task PlayUnlock()
    {
        Object.Active = true;
        var padlock = _lock.Rect;
        (padlock.LocalScale, padlock.AnchoredPosition) = (Vector2.One, Vector2.Zero);
        await padlock.PunchRotation(24, RattleSeconds, vibrato: 10).Task;
        AudioManager.Instance.PlaySound(AudioType.BonusGain);
        _sparks.Play();
        await this.Sequence()
            .Append(padlock.JumpAnchoredTo(new(90, -40), 120, OpenSeconds))
            .Join(padlock.RotateBy(-50, OpenSeconds))
            .Append(padlock.ScaleTo(0, 0.15f).Ease(Ease.InBack)).Task;
        Object.Active = false;
    }
}
