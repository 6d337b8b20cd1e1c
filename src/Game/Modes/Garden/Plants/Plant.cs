namespace Sproutmere.Garden;

/// <summary>
/// The plant in a vase, in units of the vase and from its foot: first a seedling that shows how it feels, then a sleeping hero,
/// at last the hero awake, who has outgrown the pot.
/// </summary>
public sealed class Plant : Component
{
    /// <summary>How high above it the can pours.</summary>
    public const float PourHeight = 150;

    private const float Soil = 148;
    private const float FeetInSoil = 46; // units of the figure
    private const float RipeSink = 10;
    private const float LowestPart = 125; // the pot covers what is below
    private const float EvolveSeconds = 0.9f;
    private const float AwakeSeconds = 0.45f;
    private const float HappySeconds = 1.6f;

    // How sleepers breathe and sway
    private const float BreatheScale = 1.05f;
    private const float BreatheSeconds = 1.2f;
    private const float SwayAngle = 4;
    private const float SwaySeconds = 1.4f;

    private const float BuzzAngle = 7;
    private const float FleeSeconds = 0.5f;

    private static readonly string[] ShownParts = ["body", "top", "leaves", "blush", "eyes", "mouth"];

    private readonly Rig _seedling = new() { Character = Cast.Get("bud") };
    private readonly Animator _seedlingAnimator = new();
    private readonly Rig _hero = new();
    private readonly Animator _heroAnimator = new();
    private readonly Sprite _mound = new() { Picture = Art.Get("board/mound") };
    private readonly Sprite _water = new() { Picture = Art.Get("board/garden-pour") };
    private readonly Particles _drops = new("watering");
    private readonly Sprite _bugs = new() { Picture = Art.Get("board/garden-bugs") };
    private HeroSkinsManager _skins;

    public PlantVisualPhase Phase { get; private set; }

    /// <summary>It is just becoming its next phase.</summary>
    public bool IsEvolving { get; private set; }

    /// <summary>How high it reaches above the foot of the vase.</summary>
    public float Top { get; private set; } = Soil;

    /// <summary>How a seedling feels. Later it sleeps.</summary>
    public SeedlingMood Mood
    {
        get;
        set
        {
            if (field == value)
                return;

            var wasSad = field == SeedlingMood.Sad;
            field = value;
            _seedlingAnimator.Idle = value switch { SeedlingMood.Sad => "sad", SeedlingMood.Happy => "happy", _ => "idle" };
            if (wasSad)
                Rejoice();
        }
    }

    /// <summary>Water falls behind it, drops jump before it.</summary>
    public bool IsWatered
    {
        set
        {
            _water.Put(0, Top + PourHeight).Object.Active = value;
            if (!value)
            {
                _drops.Stop();
                return;
            }

            var water = _water.Transform;
            water.LocalScale = new(1, 0);
            water.ScaleYTo(1, 0.15f).Ease(Ease.InQuad);
            water.ScaleXTo(0.92f, 0.08f).Loops(-1, LoopType.Yoyo).WhileActive();
            _drops.Put(0, Soil + 40).Play();
        }
    }

    /// <summary>Flies buzz about it, or flee.</summary>
    public bool HasBugs
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _bugs.Object.KillTweens();
            if (!value)
            {
                _bugs.Transform.MoveLocalYTo(Top + 120, FleeSeconds).Ease(Ease.InQuad);
                _bugs.FadeTo(0, FleeSeconds).Then(() => _bugs.Object.Active = false);
                return;
            }

            var bugs = _bugs.Put(0, Top - 60).Transform;
            (_bugs.Object.Active, _bugs.Look, bugs.LocalRotation) = (true, default, -BuzzAngle);
            bugs.RotateTo(BuzzAngle, 0.9f).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo);
            bugs.MoveLocalYTo(Top - 40, 0.35f).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo);
        }
    }

    public static Plant Template()
    {
        var plant = new Plant();
        return new SceneObject("Plant").With(
            plant._water.Put().Hidden(),
            plant._seedling.Put(0, Soil).Also(plant._seedlingAnimator).Hidden(),
            plant._hero.Put().Also(plant._heroAnimator).Hidden(),
            plant._mound.Put(0, 142).Hidden(),
            plant._drops.Put(),
            plant._bugs.Put().Hidden()).Add(plant);
    }

    public void Construct(HeroSkinsManager skins) => _skins = skins;

    public void ShowSeedling(SeedlingMood mood)
    {
        Show(PlantVisualPhase.First, SoldierType.Undefined, null);
        Mood = mood;
    }

    public void Hide() => Show(PlantVisualPhase.Undefined, SoldierType.Undefined, null);

    public void Show(PlantVisualPhase phase, SoldierType hero, PlantData look)
    {
        this.KillTweens();
        (Phase, IsEvolving) = (phase, false);
        _seedling.Object.Active = phase == PlantVisualPhase.First;
        _hero.Object.Active = phase > PlantVisualPhase.First;
        HasBugs = false;
        _hero.Object.KillTweens();
        _hero.Transform.LocalRotation = 0;
        _mound.Object.Active = phase is PlantVisualPhase.First or PlantVisualPhase.Second;
        _mound.Transform.LocalScale = phase == PlantVisualPhase.First ? new(0.86f, 0.6f) : new(1.02f, 0.62f);
        if (phase == PlantVisualPhase.First)
            Top = Soil + _seedling.Character.Height;
        if (phase <= PlantVisualPhase.First)
            return;

        var isAwake = phase == PlantVisualPhase.Last;
        var scale = isAwake ? look.RipeScale : look.SleeperScale;
        var feet = Soil - FeetInSoil * scale - (isAwake ? RipeSink : 0);
        _hero.Character = Cast.Get(_skins.GetInfo(hero).path);
        foreach (var part in _hero.Character.Parts)
            _hero.Show(part.Slot, ShownParts.Contains(part.Slot) && (isAwake || part.Slot != "mouth"));
        _hero.Mood = isAwake ? "happy" : "sleep";
        _hero.CutBelow = (LowestPart - feet) / scale;
        _hero.Look = default;
        _heroAnimator.Speed = isAwake ? 1 : 0.6f;
        _hero.Put(0, feet, scale);
        Top = feet + _hero.Character.Height * scale;
        if (!isAwake)
            Sleep(scale);
    }

    /// <summary>Comes out of the soil.</summary>
    public void Appear() => _seedlingAnimator.Play("appear");

    /// <summary>Shows that it feels well. Only a seedling can smile; a sleeper stirs.</summary>
    public void Rejoice()
    {
        if (Phase == PlantVisualPhase.First && !IsEvolving)
        {
            _seedlingAnimator.Play("happy");
            this.After(HappySeconds, () => _seedlingAnimator.Play("idle"));
        }
        else if (Phase == PlantVisualPhase.Second)
            Transform.PunchScale(new Vector2(-0.06f, 0.1f), 0.7f);
    }

    /// <summary>Sees that somebody comes with a tool.</summary>
    public void Notice()
    {
        Transform.KillTweens(complete: true);
        Transform.PunchScale(new Vector2(-0.05f, 0.08f), 0.4f);
    }

    /// <summary>Swells until it becomes something new, which the call then shows.</summary>
    public void Evolve(Action become)
    {
        IsEvolving = true;
        AudioManager.Instance.PlaySound(AudioType.PlantGrowth, dontDuplicate: true);
        if (Phase == PlantVisualPhase.First)
        {
            _seedlingAnimator.Play("evolve");
            this.After(EvolveSeconds, End);
            return;
        }

        this.Sequence()
            .Append(_hero.Transform.PunchRotation(7, AwakeSeconds, vibrato: 9))
            .Join(_hero.FlashTo(Color.White, AwakeSeconds).Ease(Ease.InQuad))
            .Then(End);

        void End()
        {
            IsEvolving = false;
            become();
        }
    }

    private void Sleep(float scale)
    {
        _hero.Transform.LocalRotation = -SwayAngle;
        _hero.Transform.RotateTo(SwayAngle, SwaySeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).WhileActive();
        _hero.Transform.ScaleTo(scale * BreatheScale, BreatheSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).WhileActive();
    }
}

public enum SeedlingMood
{
    Calm,
    Sad, // it needs something
    Happy,
}
