namespace Sproutmere;

/// <summary>The names of hero classes, as keys of their texts, and their signs.</summary>
public static class LocalizedClass
{
    public static LocalizationKey GetLocalizedClass(SoldierClass soldierClass) => soldierClass switch
    {
        SoldierClass.Tank => LocalizationKey.tank,
        SoldierClass.Support => LocalizationKey.support,
        _ => LocalizationKey.damage,
    };

    public static Picture GetBadge(SoldierClass soldierClass) => Art.Get($"icons/class/{GetLocalizedClass(soldierClass)}-badge");
}
