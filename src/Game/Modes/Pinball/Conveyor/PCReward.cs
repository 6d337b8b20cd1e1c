namespace Sproutmere.Pinball;

/// <summary>A crate on the belt. It counts down the balls that its reward still needs.</summary>
public sealed class PCReward : Component
{
    private readonly Image _icon = Ui.Image("icons/gift").Size(104);
    private readonly Label _amountText = Ui.Label("", 32);
    private readonly Label _goalText = Ui.Label("", 54);
    private readonly Image _check = Ui.Image("icons/check").Size(76).Hidden();
    private int _missing = -1;

    /// <summary>The number of its reward in the wave.</summary>
    public int Number { get; private init; }

    public static PCReward Template(int number)
    {
        var crate = new PCReward { Number = number };
        return crate.Put().With(
            crate._icon.Put(0, 124), crate._amountText.Put(48, 146), new Sprite { Picture = Art.Get("pinball/crate") }.Put(), crate._goalText.Put(0, 20), crate._check.Put(0, 20));
    }

    public void Show(Picture reward, string amount, int missing)
    {
        (_icon.Picture, _amountText.Text) = (reward, amount);
        SetMissing(missing);
        Transform.KillTweens(complete: true);
    }

    public void SetMissing(int missing)
    {
        if (missing == _missing)
            return;

        _missing = missing;
        _goalText.Text = missing > 0 ? $"{missing}" : "";
        _check.Object.Active = missing == 0;
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        if (missing == 0)
            Transform.PunchScale(new Vector2(0.3f, 0.4f), 0.6f);
        else
            Transform.PunchScale(new Vector2(0.08f, -0.12f), 0.25f);
    }
}
