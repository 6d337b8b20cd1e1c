namespace Sproutmere;

/// <summary>Names the class of a hero beside its sign.</summary>
public sealed class ClassTag : Label
{
    internal Image Sign;

    public SoldierClass Class
    {
        set
        {
            Text = LocalizationService.Get(LocalizedClass.GetLocalizedClass(value), CaseStyle.UpperCase);
            Sign.Picture = LocalizedClass.GetBadge(value);
        }
    }
}

partial class Ui
{
    public static ClassTag ClassTag()
    {
        var tag = Pill("icons/class/tank-badge", Fitted(new ClassTag()), 56);
        tag.Sign = SignOf(tag);
        return tag;
    }
}
