using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// How a feature shows itself to the workbench: its part of a farm that has been played for a while, and the states of its
/// screens that don't come up by opening them. Each feature has such a class in this folder; nothing else needs to know it.
/// <code>
/// internal sealed class EnergyShowcase : Showcase
/// {
///     public override void Fill(Data data) => data.energy.amount = 24;
///
///     public override IEnumerable&lt;ScreenState&gt; States =>
///     [
///         State&lt;MainEnergyPopup&gt;("empty", game => game.Data.energy.amount = 0),
///     ];
/// }
/// </code>
/// </summary>
public abstract class Showcase
{
    public static IReadOnlyList<Showcase> All { get; } =
    [
        .. from type in typeof(Showcase).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(Showcase))
           select (Showcase)Activator.CreateInstance(type),
    ];

    public virtual IEnumerable<ScreenState> States => [];

    public virtual void Fill(Data data) { }

    /// <summary>A state that something brings about before the screen opens, if that doesn't open it itself.</summary>
    protected static ScreenState State<T>(string name, Action<SilentGame> prepare) where T : Component =>
        new(typeof(T), name, prepare);

    /// <summary>A state of a screen that only stands in its own scene, to which the call leads.</summary>
    protected static ScreenState StateIn<T>(string name, Action<SilentGame> enter) where T : Component =>
        new(typeof(T), name, Enter: enter);

    /// <summary>The state that is drawn when no other is asked for.</summary>
    protected static ScreenState State<T>(Action<SilentGame> prepare) where T : Component => State<T>(null, prepare);
}
