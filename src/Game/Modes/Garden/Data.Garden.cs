using Sproutmere.Garden;

namespace TobHelper;

partial class Data
{
    [ChangesWithTime] public GardenStorage garden = new();
}
