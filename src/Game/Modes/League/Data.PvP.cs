namespace TobHelper;

partial class Data
{
    [ChangesWithTime] public PvPStorage pvp = new();
}
