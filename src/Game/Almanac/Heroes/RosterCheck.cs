namespace Sproutmere;

/// <summary>Checks what battles expect from the tables of heroes, enemies and sprinklers.</summary>
internal static class RosterCheck
{
    private static readonly StatType[] EveryFighter =
        [StatType.Health, StatType.Attack, StatType.AttackSpeed, StatType.Range, StatType.MoveSpeed];

    private static readonly StatType[] EverySprinkler = [StatType.RotationSpeed, StatType.WaterAmount, StatType.Attack];

    public static IEnumerable<ContentFault> FindFaults()
    {
        var soldiers = Enum.GetValues<SoldierType>().Except([SoldierType.Undefined]).ToLookup(type => type >= SoldierType.Farmer);
        var heroes = Table.Read<HeroRow>("heroes.csv");
        var enemies = Table.Read<EnemyRow>("enemies.csv");
        var sprinklers = Table.Read<SprinklerRow>("sprinklers.csv");
        var mastery = MasteryRepository.Read();
        return
        [
            .. Check("data/heroes.csv", heroes.Select(hero => (hero.Type, hero.Stats)), soldiers[false], EveryFighter),
            .. Check("data/enemies.csv", enemies.Select(enemy => (enemy.Type, enemy.Stats)), soldiers[true], EveryFighter),
            .. Check("data/sprinklers.csv", sprinklers.Select(sprinkler => (sprinkler.Type, sprinkler.Stats)),
                Enum.GetValues<SprinklerType>().Except([SprinklerType.Undefined]), EverySprinkler),
            .. CheckSpecials("data/heroes.csv", heroes.Select(hero => (hero.Type, hero.Stats, hero.Special))),
            .. CheckSpecials("data/enemies.csv", enemies.Select(enemy => (enemy.Type, enemy.Stats, enemy.Special))),
            .. CheckBlows("data/heroes.csv",
                heroes.Select(hero => (hero.Type, hero.Stats, hero.AreaOfEffect, hero.MeleeHitParticle))),
            .. CheckBlows("data/enemies.csv",
                enemies.Select(enemy => (enemy.Type, enemy.Stats, enemy.AreaOfEffect, enemy.MeleeHitParticle))),
            .. from figure in soldiers.SelectMany(types => types).Select(type => type.Figure())
                    .Concat(SkinVariantSettings.ReadSkins().SelectMany(skin => skin.variantPaths.Append(skin.path)).Where(figure => figure != ""))
                where !Cast.Exists(figure)
                select new ContentFault("art/rig", figure, "There is no such character."),
            .. from skin in SkinVariantSettings.ReadSkins()
                from frame in new[] { skin.cardBigOverride, skin.cardSmallOverride }
                where frame != "" && !Art.Exists(frame)
                select new ContentFault("data/skins.csv", skin.path, $"There is no picture '{frame}'."),
            .. from tables in new[] { UpgradeSettings.Read().Heroes, UpgradeSettings.Read().Sprinklers }
                from rarity in heroes.Select(hero => hero.Rarity).Distinct()
                where tables.GetValueOrDefault(rarity) is not { Length: > 0 }
                select new ContentFault("data/upgrades.json", $"{rarity}", "It has no price."),
            .. from hero in heroes
                where mastery.Ladders.Count(ladder => ladder.soldierType == hero.Type) != 1
                select new ContentFault("data/mastery.json", $"{hero.Type}", "It needs one ladder."),
            .. from hero in heroes
                from tier in mastery.GetTiers(hero.ToInfo())
                where tier.type == MasteryRewardType.StatBonus && (tier.percent <= 0
                    || tier.statTypes.All(stat => hero.Stats.GetValueOrDefault(stat) == 0 || hero.Special.Replaces(stat)))
                select new ContentFault("data/mastery.json", $"{hero.Type}, level {tier.requiredLevel}", "It adds nothing."),
            .. from hero in heroes
                let taught = mastery.GetTiers(hero.ToInfo()).Where(tier => tier.type == MasteryRewardType.UnlockNewSkill)
                where !taught.Select(tier => tier.requiredLevel).SequenceEqual(hero.SkillLevel > 1 ? [hero.SkillLevel] : [])
                select new ContentFault("data/mastery.json", $"{hero.Type}",
                    $"Its ladder doesn't teach the skill at level {hero.SkillLevel}, as SkillLevel in heroes.csv has it."),
        ];
    }

    private static IEnumerable<ContentFault> CheckSpecials(
        string file, IEnumerable<(SoldierType Type, IReadOnlyDictionary<StatType, float> Stats, SpecialSettings Special)> rows) =>
        from row in rows
        from effect in new[]
        {
            (Strength: row.Special.Knockback, Chance: StatType.Proc_Knockback),
            (Strength: row.Special.StunSeconds, Chance: StatType.Proc_Stun),
        }
        where effect.Strength > 0 && row.Stats.GetValueOrDefault(effect.Chance) == 0
        select new ContentFault(file, $"{row.Type}, Stats.{effect.Chance}", "Without a chance, its special attack never does this.");

    private static IEnumerable<ContentFault> CheckBlows(
        string file, IEnumerable<(SoldierType Type, IReadOnlyDictionary<StatType, float> Stats, bool HitsArea, string Effect)> rows)
    {
        foreach (var (type, stats, hitsArea, effect) in rows)
        {
            if (hitsArea && stats.GetValueOrDefault(StatType.AreaOfEffect) == 0)
                yield return new(file, $"{type}, Stats.AreaOfEffect", "Without a radius, its attacks only hit their target.");
            if (!EffectLibrary.Game.Names.Contains(effect))
                yield return new(file, $"{type}, MeleeHitParticle", $"There is no effect '{effect}'.");
        }
    }

    private static IEnumerable<ContentFault> Check<T>(
        string file, IEnumerable<(T Type, IReadOnlyDictionary<StatType, float> Stats)> rows, IEnumerable<T> types,
        StatType[] needed)
    {
        foreach (var (type, stats) in rows)
        {
            foreach (var stat in needed.Where(stat => stats.GetValueOrDefault(stat) == 0))
                yield return new(file, $"{type}, Stats.{stat}", "It can't be 0.");
            if (stats.GetValueOrDefault(StatType.DamageReduction) >= 100)
                yield return new(file, $"{type}, Stats.DamageReduction", "Nothing could hurt it.");
        }

        foreach (var missing in types.Except(rows.Select(row => row.Type)))
            yield return new(file, $"{missing}", "It has no row.");
    }
}
