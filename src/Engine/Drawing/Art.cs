using System.Collections.Concurrent;

namespace Sproutmere.Engine;

/// <summary>All pictures of the game, by their path below content/art without ".svg": "ui/button-primary".</summary>
public static class Art
{
    private static readonly ConcurrentDictionary<string, Picture> Pictures = new();
    private static IReadOnlyList<string> _first = []; // to be painted ahead
    private static int _orders; // only the latest one counts
    [ThreadStatic] private static float _density;

    /// <summary>The pixels of one screen unit in the last drawing of this thread; 0 as long as it draws nothing.</summary>
    public static float Density
    {
        get => _density;
        set => _density = value;
    }

    /// <summary>Always gives a picture, at once and on any thread. It is painted when it is first drawn.</summary>
    public static Picture Get(string name) => Pictures.GetOrAdd(name, static name => new(name));

    public static bool Exists(string name) => File.Exists(Path.Combine(PictureFile.Folder, name + ".svg"));

    /// <summary>Says that there is no such picture, and which one was probably meant.</summary>
    /// <param name="form">"board/{0}" if only the rest of the name was written.</param>
    internal static string Explain(string form, string written)
    {
        var (before, after) = form.Split("{0}") is [var start, var end] ? (start, end) : (form, "");
        var names = Find(before + "*").Where(name => name.EndsWith(after)).Select(name => name[before.Length..^after.Length]);
        return $"There is no picture '{string.Format(form, written)}'.{Written.Suggest(written, names)}";
    }

    /// <summary>
    /// Gets pictures ready before a scene shows them. Takes names, whole folders ("rig") and beginnings ("board/map-snow-*").
    /// A game of which nothing is drawn doesn't wait for them.
    /// </summary>
    public static Task Preload(IEnumerable<string> names, IProgress<float>? progress = null) =>
        Preload(Named(names), progress);

    /// <summary>Gets ready what some objects show as soon as they are there.</summary>
    public static Task Preload(IEnumerable<SceneObject> things, IProgress<float>? progress = null) =>
        Preload(ShownBy(things), progress);

    /// <summary>The same for the first picture of a window, which waits for it: all cores paint it together.</summary>
    public static void Prepare(IEnumerable<SceneObject> things) => Atlas.Prepare(ShownBy(things), Density, null);

    /// <summary>Keeps painted pictures in this folder, so that the next start doesn't have to paint them.</summary>
    public static void KeepIn(string folder) => PixelStore.Folder = folder;

    /// <summary>Empties that folder, for files that are worth more when the disk is full.</summary>
    public static void MakeRoom() => PixelStore.MakeRoom();

    /// <summary>
    /// Gives back the memory of pictures that nobody has drawn for some seconds, which come again when they are needed, and of all that
    /// the game has let go of. Takes longer than a frame.
    /// </summary>
    public static void DropUnused()
    {
        Atlas.DropUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        SystemMemory.TakeBackAll();
    }

    /// <summary>
    /// Paints all pictures into that folder while the game runs, so that whatever is shown later is there at once without filling the
    /// memory before. Begins with the given ones, named as for <see cref="Preload(IEnumerable{string}, IProgress{float})"/>.
    /// </summary>
    public static Task PaintAhead(IReadOnlyList<string> first)
    {
        _first = first;
        return GameLoop.Current.Display.IsSeen ? PaintAhead() : Task.CompletedTask;
    }

    /// <summary>To be called when the window got another size: begins again with the pictures of the present scene.</summary>
    internal static Task PaintAhead()
    {
        var (density, first, order) = (Density, _first, Interlocked.Increment(ref _orders));
        return Task.Run(() => PaintAhead(first, density, () => Volatile.Read(ref _orders) == order));
    }

    private static void PaintAhead(IReadOnlyList<string> first, float density, Func<bool> isWanted)
    {
        try
        {
            // Where no such folder can be, the memory has to do.
            if (!Atlas.PaintAhead(first.Append("").SelectMany(Find).Distinct().Select(Get), density, isWanted) && isWanted())
                Atlas.Prepare(Named(first), density, null);
        }
        catch (Exception fault)
        {
            Log.Error("Some pictures can't be painted ahead.", fault);
        }
    }

    /// <summary>The pictures of a folder ("rig"), of a beginning ("board/map-snow-*") or just the named one.</summary>
    internal static IEnumerable<string> Find(string name)
    {
        var folder = Path.Combine(PictureFile.Folder, name);
        if (Directory.Exists(folder))
            return NamesIn(folder, "*", SearchOption.AllDirectories);
        if (name.EndsWith('*'))
            return NamesIn(Path.GetDirectoryName(folder)!, Path.GetFileName(name), SearchOption.TopDirectoryOnly);
        return [name];
    }

    private static async Task Preload(IEnumerable<ShownPicture> pictures, IProgress<float>? progress)
    {
        if (!GameLoop.Current.Display.IsSeen)
            return;

        Interlocked.Increment(ref _orders); // whatever is being painted ahead gives way until the next scene is open
        try
        {
            var density = Density;
            await Task.Run(() => Atlas.Prepare(pictures, density, progress));
        }
        catch (Exception fault)
        {
            // No reason to keep the player waiting: a broken picture is only missed where it is shown.
            Log.Error("Some pictures can't be made ready.", fault);
        }

        while (Atlas.IsUploading)
            await Task.Delay(1);
    }

    private static IEnumerable<ShownPicture> Named(IEnumerable<string> names) =>
        names.SelectMany(Find).Distinct().Select(name => new ShownPicture(Get(name), 1));

    // What is shown in several sizes needs the pixels of the largest.
    private static ShownPicture[] ShownBy(IEnumerable<SceneObject> things) =>
        [.. things.SelectMany(PicturesOf).GroupBy(shown => shown.Picture).Select(same => same.MaxBy(shown => shown.Scale)!)];

    private static IEnumerable<ShownPicture> PicturesOf(SceneObject thing) => thing.Active
        ? thing.Visuals.SelectMany(PicturesOf).Concat(thing.Children.SelectMany(PicturesOf))
        : [];

    private static IEnumerable<ShownPicture> PicturesOf(Visual visual)
    {
        var scale = Painter.ScaleOf(visual.Transform.ToWorld);
        return visual.Pictures.Select(picture => new ShownPicture(picture, scale));
    }

    private static IEnumerable<string> NamesIn(string folder, string pattern, SearchOption depth) =>
        from file in Directory.EnumerateFiles(folder, pattern + ".svg", depth)
        where !Path.GetFileName(file).StartsWith('_') // templates for artists
        select Path.ChangeExtension(Path.GetRelativePath(PictureFile.Folder, file), null).Replace('\\', '/');
}
