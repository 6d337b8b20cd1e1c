namespace Sproutmere;

/// <summary>A rune, 236 x 236, with its signs: what it is for, how far it was merged, and what can be done with it.</summary>
public sealed class RuneItemView : Component
{
    public const float Size = 236;

    private const float GlowBrightness = 0.85f;
    private const float GlowSeconds = 0.9f;

    private static readonly Color COLOR_BLACKOUT = new(120 / 255f, 120 / 255f, 120 / 255f, 1);

    internal Image Glow;
    internal SceneObject Content;
    internal Image Stone;
    internal Image Icon;
    internal Image Category;
    internal Image Gems;
    internal Image Mark;
    internal SceneObject Check;
    internal SceneObject NewTag;
    internal Badge MergeNotification;
    private RunesRepository _repository;

    public event Action<RuneItemView> OnClicked;

    /// <summary>Null while the place is empty.</summary>
    public RuneItemModel Model { get; private set; }

    public BaseButton Button { get; internal init; }

    /// <summary>Hides the rune for a moment, but not its place.</summary>
    public bool IsContentHidden { set => Content.Active = !value; }

    /// <summary>Darkens a rune that can't be chosen, or has been. Its marks stay bright.</summary>
    public bool IsBlackout
    {
        set
        {
            foreach (var part in (ReadOnlySpan<Image>)[Stone, Icon, Category, Gems])
                part.Tint = value ? COLOR_BLACKOUT : Color.White;
        }
    }

    public void Construct(RunesRepository repository) => _repository = repository;

    /// <param name="model">Null for an empty place.</param>
    public void Bind(RuneItemModel model, RuneItemMode mode = RuneItemMode.Plain)
    {
        Model = model;
        ShowGlow(model);
        Content.Active = Button.Interactable = model != null;
        if (model == null)
            return;

        ShowStone(model.Grade, model.Data.icon);
        Category.Object.Active = true;
        Category.Picture = Art.Get($"icons/rune/category-{model.Data.runeCategory}".ToLowerInvariant());
        IsBlackout = Check.Active = false;
        NewTag.Active = mode == RuneItemMode.Inventory && model.IsNew;
        MergeNotification.IsOn = mode is RuneItemMode.Merge or RuneItemMode.Reveal && model.IsMergeable;
        ShowMark(mode switch
        {
            RuneItemMode.Merge when model.IsEquipped => "icons/rune/mark-equipped",
            RuneItemMode.Inventory when model.EquipHint == RuneEquipHint.EmptySlot => "icons/plus",
            RuneItemMode.Inventory when model.EquipHint == RuneEquipHint.Upgrade => "icons/upgrade",
            _ => null,
        });
    }

    /// <summary>Shows in the dark what a merge still needs: the same rune again, or any of a grade.</summary>
    public void BindRequirement(RuneItemModel main, ItemMergeRecipe recipe)
    {
        Bind(main);
        if (!recipe.isSame)
        {
            ShowStone(recipe.Ingredient, Art.Get("ui/rune-any"));
            Category.Object.Active = false;
        }

        (Model, Button.Interactable, IsBlackout) = (null, false, true);
        ShowGlow(null);
    }

    public void PlayLand()
    {
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        Transform.PunchScale(0.25f, 0.35f).Unscaled().WhileActive();
    }

    protected override void OnCreated() => Button.Clicked += () => OnClicked?.Invoke(this);

    private void ShowStone(RuneGrade grade, Picture icon)
    {
        Stone.Picture = Stone.Picture.Of(grade.rarity);
        Icon.Picture = icon;
        Gems.Object.Active = grade.tier != Tier.Undefined;
        if (grade.tier != Tier.Undefined)
            Gems.Picture = Art.Get($"icons/rune/tier-{(int)grade.tier}");
    }

    /// <summary>What lies in a golden frame shines in the colour of its rarity.</summary>
    private void ShowGlow(RuneItemModel model)
    {
        if (Glow == null)
            return;

        Glow.Object.Active = model != null;
        Glow.KillTweens();
        if (model == null)
            return;

        var color = _repository.GetRarityColor(model.Grade.rarity);
        Glow.Tint = color;
        Glow.Darken(GlowBrightness);
        Glow.TintTo(color, GlowSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).Unscaled().WhileActive();
    }

    private void ShowMark(string picture)
    {
        Mark.Object.Active = picture != null;
        if (picture != null)
            Mark.Picture = Art.Get(picture);
    }
}

public enum RuneItemMode
{
    Inventory = 0, // what is new and what should be equipped
    Merge = 1, // what is worn and what can be merged
    Reveal = 2, // what can be merged
    Plain = 3, // no marks
}

partial class Ui
{
    /// <summary>A rune in a hollow, also the empty hollow.</summary>
    public static RuneItemView RuneCell() => RuneItem("ui/rune-cell");

    /// <summary>A rune in a golden frame: the heroes wear it, or it lies in the forge.</summary>
    public static RuneItemView RuneSocket() => RuneItem("ui/rune-socket", Image("ui/rune-glow").Size(420));

    /// <summary>A rune alone.</summary>
    public static RuneItemView RuneStone()
    {
        var rune = RuneItem("ui/rune-cell");
        rune.Button.Object.Get<Image>().Picture = null;
        return rune;
    }

    private static RuneItemView RuneItem(string place, Image glow = null)
    {
        var rune = new RuneItemView { Button = new BaseButton(), Glow = glow };
        return Area(glow, Press(rune.Button, place, rune.Content = Area(
            (rune.Stone = Image("ui/rune-stone-common")).Size(218).CentreAt(118, 118),
            (rune.Icon = Image("ui/rune-any")).Size(135).CentreAt(118, 112),
            (rune.Category = Image("icons/rune/category-power")).Size(70).CentreAt(188, 192),
            (rune.Gems = Image("icons/rune/tier-1")).Size(184, 69).CentreAt(118, 22),
            (rune.Mark = Image("icons/plus")).Size(70).CentreAt(38, 196),
            rune.Check = Image("icons/check").Size(104).CentreAt(118, 114),
            rune.NewTag = NewTag().CentreAt(52, 44),
            (rune.MergeNotification = Badge()).CentreAt(206, 30))).Size(RuneItemView.Size)).Size(RuneItemView.Size).Add(rune);
    }
}
