namespace Sproutmere;

/// <summary>A number of cups, on the pill and with the crown of a league.</summary>
public sealed class CupTag : Component
{
    internal Image Ground;
    internal Image Crown;
    internal Label Number;

    /// <summary>Where cups fly.</summary>
    public Attractor Attractor => Crown.Object.Get<Attractor>();

    /// <summary>The cups that are shown.</summary>
    public int Cups { set => Number.Number = value; }

    public void Show(PvPLeagueData league, int cups)
    {
        (Ground.Picture, Crown.Picture) = (league.TagIcon, league.CrownIcon);
        Cups = cups;
    }
}

partial class Ui
{
    public static CupTag CupTag(float height = 56) => View<CupTag>(tag =>
    {
        tag.Number = Label("0", height * 0.72f);
        tag.Number.Format = cups => $"{cups}";
        var content = tag.Number.On("icons/league/bronze-tag", new(height * 1.28f, 0, height * 0.44f, height * 0.08f), height / 72).Height(height)
            .With((tag.Crown = Image("icons/league/bronze-crown")).Size(height * 1.28f).At(left: height * -0.14f, top: height * -0.2f)
                .Also(new Attractor()));
        tag.Ground = content.Object.Get<Image>();
        return content;
    });
}
