using System.Globalization;
using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class LayoutTests
{
    [Fact]
    public void RowsAndColumnsPlaceTheirChildrenBySizeGrowthAndAlignment()
    {
        AssertPlaces(Ui.Row(10, Part(100, 40), Part(50, 80)).Size(200, 100), "20,30,100,40", "130,10,50,80");
        AssertPlaces(Ui.Row(10, Align.Right | Align.Top, Part(100, 40)).Size(200, 100), "100,60,100,40");
        AssertPlaces(Ui.Row(10, Align.Stretch, Part(50, 40).Grow(), Part(50, 40).Grow(2), Part(30, 40)).Size(200, 100),
            "0,0,50,100", "60,0,100,100", "170,0,30,100");
        AssertPlaces(Ui.Column(10, Align.Left, Part(100, 40), Part(50, 20)).Size(200, 100), "0,45,100,40", "0,15,50,20");
        AssertPlaces(Ui.Column(10, Align.Stretch, Part(100, 40), Part(50, 20).Grow()).Size(200, 100), "0,60,200,40", "0,0,200,50");
    }

    [Theory]
    [InlineData(5, "0,60,50,40|60,60,50,40|120,60,50,40|30,10,50,40|90,10,50,40")] // a short last row stands in the middle
    [InlineData(2, "0,10,50,40|60,10,50,40")]
    [InlineData(0, "")]
    public void GridsFillRowAfterRow(int count, string places)
    {
        var grid = Ui.Grid(columns: 3, spacing: 10, [.. Enumerable.Range(0, count).Select(_ => Part(50, 40))]).On("ui/panel", new(0, 0, 0, 10));
        AssertPlaces(grid, places.Split('|', StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void APartIsAsLargeAsItsContentAndStaysWhereItHangs()
    {
        var words = new Words { Length = 300 };
        var hint = Ui.Row(10, Part(40, 40), Fit(words)).On("ui/panel", 20).At(right: 0, top: 0);
        Ui.Area(hint).Size(1000, 1000).ArrangeNow();
        AssertBox("110,410,390,90", hint.Rect.WorldBox);

        // Too long a line breaks, and what stands around it grows.
        hint.Width(200).ArrangeNow();
        AssertBox("300,310,200,190", hint.Rect.WorldBox);
        AssertBox("370,330,110,150", words.Rect.WorldBox);
    }

    [Fact]
    public void OnlyWhatIsThereTakesPart()
    {
        var (first, second, hidden, badge) = (Part(50, 50), Part(50, 50), Part(50, 50), Part(10, 10).At(right: 0).Free());
        hidden.Active = false;
        var row = Ui.Row(10, first, hidden, badge, second);
        row.Object.ArrangeNow();
        Assert.Equal(110, row.Rect.Width);

        first.Destroy();
        row.Object.ArrangeNow();
        AssertPlaces(row, "40,20,10,10", "0,0,50,50");
    }

    [Fact]
    public void AMovedChildKeepsItsWayToItsPlace()
    {
        var (mover, other) = (Part(50, 50), Part(50, 50));
        var row = Ui.Row(0, mover, other);
        row.Object.ArrangeNow();
        var rect = (UiRect)mover.Transform;
        rect.AnchoredPosition = new(0, 42);

        other.SiblingIndex = 0;
        row.Object.ArrangeNow();
        Assert.Equal(new(0, 42), rect.AnchoredPosition);
        AssertBox("0,-25,50,50", Placed(other));
        AssertBox("0,17,50,50", rect.WorldBox with { X = 0 });
    }

    /// <summary>Only what changed is arranged again, which must not be seen.</summary>
    [Fact]
    public void WhatChangesLaterFindsTheSamePlacesAsWhatWasBuiltThatWay()
    {
        Action<Row, SceneObject, Label>[] changes =
        [
            (row, _, _) => row.Spacing = 30,
            (row, _, _) => row.Padding = 5,
            (row, _, _) => row.Align = Align.Top,
            (row, _, _) => row.Object.Height(90),
            (row, _, _) => row.Object.With(Part(70, 70)),
            (_, part, _) => part.Width(80),
            (_, part, _) => part.Active = false,
            (_, part, _) => part.Destroy(),
            (_, part, _) => part.MoveToFront(),
            (_, part, _) => part.Grow(),
            (_, part, _) => part.Free(),
            (_, _, label) => label.Text = "Some more words",
            (_, _, label) => label.Style = label.Style with { Size = 60 },
            (_, _, label) =>
            {
                label.Object.Active = false;
                label.Object.ArrangeNow();
                label.Text = "Nobody sees this yet";
                label.Object.ArrangeNow();
                label.Object.Active = true;
            },
        ];

        var unchanged = Places(isArrangedBefore: true, (_, _, _) => { });
        foreach (var change in changes)
        {
            var places = Places(isArrangedBefore: true, change);
            Assert.NotEqual(unchanged, places);
            Assert.Equal(Places(isArrangedBefore: false, change), places);
        }

        static string[] Places(bool isArrangedBefore, Action<Row, SceneObject, Label> change)
        {
            var (part, label, neighbour) = (Part(50, 50), Ui.Label("Words"), Part(20, 20));
            var row = Ui.Row(10, part, label, neighbour);
            var column = Ui.Column(10, Align.Left, row, Part(400, 60)).Size(600, 600);
            if (isArrangedBefore)
                column.ArrangeNow();
            change(row, part, label);
            column.ArrangeNow();
            return [.. new[] { row, label, neighbour }.Select(thing => Text(((UiRect)thing.Transform).WorldBox))];
        }
    }

    private static Box Placed(SceneObject part) => ((UiRect)part.Transform).WorldBox with { X = 0 };

    private static SceneObject Part(float width, float height) => Ui.Area().Size(width, height);

    private static Words Fit(Words words)
    {
        new SceneObject("words", new UiRect { FitsWidth = true, FitsHeight = true }).Add(words);
        return words;
    }

    /// <summary>Compares the boxes of the children, measured from the lower left corner of their parent.</summary>
    private static void AssertPlaces(Layout layout, params string[] places)
    {
        layout.Object.ArrangeNow();
        var corner = layout.Rect.WorldBox;
        var found = layout.Object.Children.Where(child => child is { Active: true, IsDestroyed: false })
            .Select(child => ((UiRect)child.Transform).WorldBox)
            .Select(box => Text(box with { X = box.X - corner.X, Y = box.Y - corner.Y }));
        Assert.Equal(places, found);
    }

    private static void AssertBox(string expected, Box box) => Assert.Equal(expected, Text(box));

    private static string Text(Box box) =>
        string.Join(',', new[] { box.X, box.Y, box.Width, box.Height }
            .Select(number => (MathF.Round(number, 2) + 0f).ToString(CultureInfo.InvariantCulture)));

    private abstract class Ui : UiParts;

    /// <summary>A text without letters: lines of 50, as long as there is room.</summary>
    private sealed class Words : Content
    {
        public float Length { get; init; }

        public override Vector2 Measure(float width) => new(MathF.Min(width, Length), 50 * MathF.Max(1, MathF.Ceiling(Length / width)));
    }
}
