namespace Sproutmere;

public enum PvPLeagueType
{
    Undefined = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Diamond = 4,
}
