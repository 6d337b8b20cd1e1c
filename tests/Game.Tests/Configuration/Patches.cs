using Pelico.Sdk.Configuration;

namespace Sproutmere.Tests;

/// <summary>Changes the configuration as the publisher would.</summary>
internal sealed class Patches : IPatchSource
{
    public List<MergePatchOperation> Patch { get; set; } = [];
    public int DefaultPatchPriority => 10;

    public void Initialize() { }

    public IEnumerable<MergePatchOperation> ReadPatch() => Patch;

    public void Deinitialize() { }
}
