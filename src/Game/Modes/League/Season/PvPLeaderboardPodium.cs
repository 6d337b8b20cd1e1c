namespace Sproutmere;

/// <summary>The first three, on their steps.</summary>
public sealed class PvPLeaderboardPodium : Component
{
    private const float PulseScale = 1.08f;
    private const float PulseSeconds = 0.5f;

    // The middle of the avatar, and how far below it the name stands
    private static readonly (Vector2 Avatar, float Size, float Name)[] Places =
        [(new(434, 95), 172, 137), (new(158, 168), 150, 124), (new(710, 211), 150, 126)];

    private readonly List<(Image Avatar, Label Name, CupTag Cups)> _places = [];

    public static PvPLeaderboardPodium Template() => Ui.View<PvPLeaderboardPodium>(podium =>
    {
        var area = Ui.Area(
            Ui.Area(Ui.Rays(1100, Color.Parse("#FFE27A").WithAlpha(0.6f)).CentreAt(434, 230)).At(-36, 0, -36, 0).Also(new Clip()),
            Ui.Image("ui/podium").Size(850, 305).At(bottom: -16)).Height(442);
        foreach (var (index, (middle, size, name)) in Places.Index())
        {
            var nameText = Ui.Label("", TextStyle.Label with { Size = 38, SmallestSize = 13 });
            var place = (Avatar: Ui.Image("icons/avatar/carrot"), Name: nameText, Cups: Ui.CupTag(48));
            podium._places.Add(place);
            area.With(
                place.Avatar.Size(size).CentreAt(middle.X, middle.Y)
                    .With(Ui.Image($"icons/league/medal-{index + 1}").Size(80).CentreAt(-6, 24)),
                place.Name.Width(224).CentreAt(middle.X, middle.Y + name),
                place.Cups.CentreAt(middle.X, middle.Y + name + 52));
        }

        return area;
    });

    /// <param name="entries">Three of them. The player's own place pulses.</param>
    public void SetData(IEnumerable<PvPLeaderboardEntry> entries, PvPLeagueData league)
    {
        foreach (var (place, entry) in _places.Zip(entries))
        {
            (place.Avatar.Picture, place.Name.Text) = (entry.avatar, TextTags.Escape(entry.name));
            place.Cups.Show(league, entry.cupAmount);
            place.Avatar.Transform.KillTweens();
            place.Avatar.Transform.LocalScale = Vector2.One;
            if (entry.isPlayer)
                place.Avatar.Transform.ScaleTo(PulseScale, PulseSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).Unscaled();
        }
    }
}
