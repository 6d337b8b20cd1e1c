namespace Sproutmere;

/// <summary>A hero to choose. The chosen one is tilted and has a golden frame.</summary>
public sealed class HeroCardOfferHeroButton : BaseButton
{
    private const float SelectedTilt = 6; // degrees
    private const float TiltSeconds = 0.2f;

    internal SceneObject Frame;
    internal SceneObject Check;

    public bool IsSelected
    {
        set
        {
            Frame.Active = Check.Active = value;
            Transform.KillTweens();
            Transform.RotateTo(value ? SelectedTilt : 0, TiltSeconds).Ease(Ease.OutBack).Unscaled();
        }
    }
}

partial class Ui
{
    public static HeroCardOfferHeroButton HeroChoice(SoldierInfo hero)
    {
        var button = new HeroCardOfferHeroButton();
        return Press(button, Art.Get("icons/rarity/square-rare").Of(hero.rarity).Name,
            button.Frame = Image("ui/frame-current").Fill(-10).Hidden(),
            CardFigure(hero.type.Figure(), 176).Also(new Animator { IsUnscaled = true }).CentreAt(125, 235),
            Label(hero.title, new TextStyle { Size = 36, SmallestSize = 20 })
                .On("ui/pill", new(44, 4, 14, 4)).Height(60).At(left: 14, right: 10, bottom: 22)
                .With(Image(LocalizedClass.GetBadge(hero.@class)).Size(62).At(left: -18)),
            button.Check = Image("icons/check").Size(84).At(top: -22, right: -18).Hidden()).Size(250, 310);
    }
}
