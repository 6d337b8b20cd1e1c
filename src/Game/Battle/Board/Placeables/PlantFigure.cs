namespace Sproutmere;

/// <summary>
/// The figure of a plant: a hero that sleeps in its mound of earth, or is awake and a little out of it. It is placed by its foot,
/// in the units of the figures.
/// </summary>
public sealed class PlantFigure : Component
{
    private const float GroundLine = -20;
    private const float MoundHeight = -15;
    private const float MoundScale = 1.55f;
    private const float RiseSeconds = 0.25f;
    private const float DreamSpeed = 0.6f; // sleepers breathe slowly

    private static readonly string[] HiddenParts =
        ["shadow", "footBack", "footFront", "handBack", "handFront", "weapon"];

    private readonly Rig _rig = new() { Mood = "sleep" };
    private readonly Animator _animator = new() { Speed = DreamSpeed };
    private readonly Sprite _mound = new() { Picture = Art.Get("board/mound") };
    private HeroSkinsManager _heroSkinsManager;

    private PlantFigure()
    {
    }

    public PlantMood Mood
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _rig.Mood = value switch { PlantMood.Awake => "happy", PlantMood.Withered => "hurt", _ => "sleep" };
            _rig.Show("mouth", value != PlantMood.Asleep);
            _animator.Speed = value switch { PlantMood.Awake => 1.5f, PlantMood.Withered => 0, _ => DreamSpeed };
            ShowLook();
            this.KillTweens();
            this.Animate(Height, HeightOf(value), RiseSeconds, height => Height = height).Ease(Ease.OutBack);
        }
    }

    public bool IsGrey
    {
        get;
        set
        {
            field = value;
            ShowLook();
        }
    }

    /// <summary>A white line around the plant that the player has in hand or has tapped.</summary>
    public bool IsOutlined
    {
        get;
        set
        {
            field = value;
            ShowLook();
        }
    }

    /// <summary>How high the figure reaches above the place where it stands.</summary>
    public float Top => _rig.Character.Height + HeightOf(Mood);

    /// <summary>How far the figure stands out of the ground.</summary>
    private float Height
    {
        get => _rig.Transform.LocalPoint.Y;
        set
        {
            _rig.Transform.LocalPoint = new(0, value);
            _rig.CutBelow = GroundLine - value;
        }
    }

    public static PlantFigure Template()
    {
        var plant = new PlantFigure();
        new SceneObject("Plant")
            .With(plant._rig.Put().Also(plant._animator), plant._mound.Put(0, MoundHeight, MoundScale))
            .Add(plant);
        plant.Height = HeightOf(PlantMood.Asleep);
        return plant;
    }

    public void Construct(HeroSkinsManager heroSkinsManager) => _heroSkinsManager = heroSkinsManager;

    /// <summary>Sets the hero that it looks like.</summary>
    /// <param name="isOpponents">It doesn't wear what the player has chosen.</param>
    public void Show(PlaceableSettings plant, bool isOpponents = false)
    {
        var look = isOpponents ? 0 : _heroSkinsManager.GetVariantIndex(plant.soldierType);
        _rig.Character = Cast.Get(_heroSkinsManager.GetInfo(plant.soldierType, look).GetPath(plant.mergeLevel + 1));
        _rig.IsDiamond = plant.IsDiamond;
        foreach (var part in HiddenParts)
            _rig.Show(part, false);
        _rig.Show("mouth", Mood != PlantMood.Asleep);
    }

    public bool IsSeenAt(Vector2 point) => _mound.IsSeenAt(point) || _rig.IsSeenAt(point);

    private void ShowLook()
    {
        var isWithered = Mood == PlantMood.Withered;
        _rig.Look = new Look
        {
            Grey = IsGrey ? 1 : isWithered ? 0.6f : 0,
            Tint = isWithered ? Color.Parse("#C9A08A") : Color.White,
            Outline = IsOutlined ? Color.White : Color.Clear,
        };
        _mound.Look = new Look { Grey = IsGrey ? 1 : 0, Outline = IsOutlined ? Color.White : Color.Clear };
    }

    private static float HeightOf(PlantMood mood) => mood switch
    {
        PlantMood.Awake => -2,
        PlantMood.Withered => -90,
        _ => -28,
    };
}

public enum PlantMood
{
    Asleep,
    Awake, // it drinks
    Withered, // enemies broke it
}
