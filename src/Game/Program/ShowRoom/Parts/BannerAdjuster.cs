using PelicoGames.PelicoNest;

namespace TobHelper;

/// <summary>Keeps a screen clear of the banner as long as there is one.</summary>
public sealed class BannerAdjuster : Component
{
    private PelicoNest _nest;
    private Box _space;

    public void Construct(PelicoNest nest) => _nest = nest;

    protected override void OnUpdate()
    {
        if (_nest.BannerAds.Space == _space)
            return;

        _space = _nest.BannerAds.Space;
        var isAbove = _space.Y > 0;
        Rect.Fill(top: isAbove ? _space.Height : 0, bottom: isAbove ? 0 : _space.Height);
    }
}
