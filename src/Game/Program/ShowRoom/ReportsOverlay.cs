using Pelico.Sdk.Analytics;

namespace Sproutmere;

/// <summary>Shows developers what the game has just reported, over everything else. The file "events.jsonl" has it all.</summary>
public sealed class ReportsOverlay : Component
{
    private const int LineCount = 18;
    private const int LineLength = 92; // letters

    private static readonly TextStyle Small = new()
    {
        Size = 20, Ink = Color.Clear, Align = TextAlign.Start, Stand = TextStand.Top, LineSpacing = 1.1f,
    };

    private readonly Queue<string> _lines = [];
    private Label _text;

    /// <summary>Shows it, or puts it away.</summary>
    public static void Toggle()
    {
        var scene = GameLoop.Current.Persistent; // it stays when scenes change
        if (scene.Find<ReportsOverlay>() is { } open)
        {
            open.Object.Destroy();
            return;
        }

        var overlay = new ReportsOverlay { _text = Ui.Label("", Small) };
        var canvas = Ui.Canvas(CanvasOrder.Toasts, Ui.Area(
            Ui.Patch(Color.Black.WithAlpha(0.75f)).Fill(), overlay._text.Fill(16)).Height(560).At(left: 0, top: 240, right: 0)).Object;
        canvas.Add(new Group { BlocksPointer = false });
        canvas.Add(overlay);
        scene.Add(canvas);
    }

    protected override void OnEnabled() => EventLog.Current.Written += Add;

    protected override void OnDisabled() => EventLog.Current.Written -= Add;

    // The publisher is told everything, the other services only a part of it.
    private void Add(LoggedEvent news, string json)
    {
        if (news.target == ByteBrewAnalyticsAdapter.Target)
            return;

        var values = json[json.IndexOf("\"value\"", StringComparison.Ordinal)..].Replace("\"", "");
        var line = $"{news.at:mm:ss}  {news.name}  {values}";
        _lines.Enqueue(line.Length > LineLength ? $"{line[..LineLength]}…" : line);
        if (_lines.Count > LineCount)
            _lines.Dequeue();
        _text.Text = string.Join('\n', _lines);
    }
}
