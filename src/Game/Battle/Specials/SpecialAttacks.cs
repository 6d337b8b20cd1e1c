using static TobHelper.AudioType;
using static TobHelper.SoldierType;

namespace Sproutmere;

/// <summary>The special attacks of all fighters. Those without one aren't listed.</summary>
public static class SpecialAttacks
{
    /// <summary>Creates a fighter.</summary>
    /// <param name="figure">Its character, if not the one of the settings.</param>
    public static SceneObject Template(SoldierSettings settings, string figure = null) => SoldierController.Template(
        settings is EnemySettings ? new EnemyController() : new PlayerController(), settings, figure ?? settings.path, Create(settings));

    /// <summary>The special attack of a kind, or null.</summary>
    public static Special Create(SoldierSettings settings) => settings.type switch
    {
        // Heroes
        Tomato => new LastBurst { Look = "tomato-burst", Bang = Poison },
        Broccoli => new SpecialShot { Ground = GroundAim.Begun, Sound = Throw },
        Carrot => new Charge { Look = "carrot-hit" },
        Corn => new PopcornShot { Hits = 3, IsSeries = true, Sound = Throw },
        Eggplant => new Slam { GathersLight = true, Sound = AudioType.Slam },
        Watermelon => new Slam { Look = "lightning", HitsTarget = true, Sound = Lightning },
        Lemon => new Blades { Sound = Throw },
        Pepper => new SpecialShot { IsHarmless = true, IsDiamondPiercing = true, Sound = AudioType.Flames },
        Avocado => new BouncingShot { GathersLight = true, Sound = Throw },
        Mushroom => new SporeShot { Sound = Throw },
        Garlic => new GroupHeal { GathersLight = true },
        Asparagus => new SpearShot { IsSingle = true, IsPiercing = true, IgnoresFarms = true, Sound = Throw },
        Pumpkin => new StickyShot { IsSingle = true, Sound = Throw },
        Potato => new SpecialShot { GathersLight = true, Sound = Throw },
        Frostberry => new SpecialShot { Ground = GroundAim.Now, Sound = Throw },
        Coconut => new Shell(),
        Mandrake => new Mine(),
        Banana => new Boomerang { Waits = true, Sound = Throw },
        Pitaya => new FanShot { Hits = 2, IsSeries = true, IsSingle = true, IsPiercing = true, HasRange = true, Sound = Throw },
        Kiwi => new Slam { Look = "stomp", Sound = AudioType.Slam },
        Pineapple => new Laser { GathersLight = true, Sound = AudioType.Laser },
        Starfruit => new StarsAndDaggers { Sound = Throw },
        Durian => new Slam { Look = "slam-fire", GathersLight = true, Sound = AudioType.Slam },
        Pear => new Slam { Look = "whirlwind", Sound = Wind },
        Radish => new Slam { Look = "shower", HitsTarget = true, Hits = 3, IsSeries = true, Sound = Spray },
        Leek => new Punches { Hits = 7, Sound = MeleeHit },
        Sunflower => new Flames { Hits = 3 },

        // Farmers and cooks
        HeavyFarmer or FarmerMecha => new Flames { Sound = MechaSoldierSpecialAttack },
        ChefMecha => new Flames { Look = "gas-jet", Sound = MechaSoldierSpecialAttack },
        FarmerTruck or ChefTruck => new Dynamite(),
        FarmerHeli => new BombRow { Sound = Throw },
        PastryChef => new Slam { Look = "cream-slam", HitsSingly = true, Sound = AudioType.Slam },
        PotMan => new LastBurst { Look = "pot-burst" },
        EggThrower => new Heal { Look = "egg-healing", GathersLight = true },
        SushiChef => new Charge { Look = "slash" },
        Chainsawman => new Charge(),

        // Shoppers and the undead
        ZombieTomato => new LastBurst { Look = "rotten-burst", Bang = Poison },
        ZombieBroccoli => new Heal { Look = "rotten-healing", GathersLight = true },
        ZombieCarrot => new Charge { Trail = "dash-rotten" },
        Cleaner => new Charge { Trail = "dash-suds" },
        ZombieEggplant or ZombieEggplantBoss => new Slam { Look = "rotten-slam", Sound = AudioType.Slam },
        ZombieWatermelon => new Boomerang { Waits = true, Sound = Throw },
        ZombieTree => new Branches { Look = "rotten-slam", Sound = AudioType.Slam },
        PlagueDoctor => new SpecialShot { Ground = GroundAim.Begun, HitsTwice = true, Sound = Throw },
        CartShopper => new Dash { Sound = AudioType.Charge },
        Cartman => new Bite { Look = "bite", Heals = true, Sound = MeleeHit },
        InventoryManager => new Groceries(),
        StoreManager => new MysteryBox { Sound = MechaSoldierSpecialAttack },
        Fatman => new Slam { Look = "puke", Heals = true, Sound = Poison },

        // From far away
        BlackNinja => new Ambush { Hits = 5 },
        WhiteNinja => new Boomerang { IsGuided = true, Sound = Throw },
        VendingMachine => new CanBombs { Hits = 2, IsSeries = true, GathersLight = true, Sound = Throw },
        AlienRobot => new Hook { Hits = 3, Sound = Throw },
        AlienUfoBoss => new Abduction { Hits = 2, Sound = Wind },
        Mosquito => new Drain { Hits = 2 },
        SpiderBoss => new Brood { Look = "goo-burst" },
        AlienCyclops => new Slam { Look = "shock", HitsSingly = true, Sound = AudioType.Slam },
        Bear => new Slam { Look = "shock", Sound = AudioType.Slam },
        Daruma => new Slam { Look = "gold-slam", Sound = AudioType.Slam },
        Geisha => new Slam { Look = "gust", Hits = 3, Sound = Wind },
        Sushi => new Slam { Look = "punch", HitsTarget = true, Hits = 3, Sound = MeleeHit },
        StoneGiant => new Branches { Look = "shock", Growth = "spike", Sound = AudioType.Slam },
        Sumo => new Charge { WindsUp = true },
        AlienButcher or Beetle => new Charge(),
        AlienMage => new Heal { Look = "loving", GathersLight = true },

        _ when settings.special.Every > 0 => new Slam { Sound = AudioType.Slam },
        _ => null,
    };
}
