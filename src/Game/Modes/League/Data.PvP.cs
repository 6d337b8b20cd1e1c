namespace TobHelper;

partial class Data
{
    public PvPStorage pvp = new();
}
