using Sproutmere.Garden;

namespace TobHelper;

partial class Data
{
    public GardenStorage garden = new();
}
