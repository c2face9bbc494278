/*
 * Lists the game's sound effects and turns a row of that list into a finished Mix at a set
 * loudness. Library.Effects stores recipes as delegates, so building the table renders nothing;
 * the work happens in Effect.Make, once per take. Make runs the recipe, filters out the lows,
 * trims what doesn't loop, measures the result, sets its level and limits it. That order matters,
 * because the level is worked out from the sound as filtered and trimmed. Guns adds two more rows
 * to the table for each Faction.
 */
namespace Builder.Sounds;

/// <summary>A finished effect: its name, its rank in the mix, its loudest 0.4 s in LUFS, and how each take of it is made.</summary>
/// <param name="Floor">Nothing below this pitch. Routine shots start at 110 Hz: the cellar belongs to explosions.</param>
public sealed record Effect(string Name, SoundRank Rank, double Loud, Func<int, Mix> Recipe, int Takes = 1, double Floor = 30,
    bool Loops = false)
{
    /// <summary>
    /// For recipes that have no use for a take number: the take is dropped and Takes is fixed at 1.
    /// The number after the recipe is therefore the floor here, but the count of takes in the main
    /// constructor. A parameterless method followed by 110 is cut at 110 Hz; a recipe that takes an
    /// int, followed by 3, 110, has three takes and the same floor.
    /// </summary>
    public Effect(string name, SoundRank rank, double loud, Func<Mix> recipe, double floor = 30, bool loops = false)
        : this(name, rank, loud, _ => recipe(), 1, floor, loops)
    {
    }

    /// <summary>How far the loudest moment of a routine sound may stand above its loudness, in dB, and how long such a moment is.</summary>
    private const double HARDEST_BLOW = 5, BLOW = 0.05;

    /// <summary>
    /// Takes count from 0, names from 2: take 0 of "cannon" is "cannon", take 1 is "cannon_2", take
    /// 2 is "cannon_3". An effect whose own name ended in "_2" could collide with the second take
    /// of another.
    /// </summary>
    public string ClipName(int take) => take == 0 ? Name : $"{Name}_{take + 1}";

    /// <summary>
    /// Renders one take from scratch on each call; nothing is kept. The take isn't checked against
    /// Takes but goes to the recipe as it is, and recipes without a take ignore it.
    /// </summary>
    public Mix Make(int take)
    {
        // The floor comes before any measuring, so that lows which are about to vanish don't count
        // towards the loudness. It is a slope of 12 dB per octave, not a wall: with a floor of 110
        // Hz, a tone at 55 Hz is still there, some 12 dB down. A loop isn't trimmed, since its
        // length is part of its seam.
        Mix mix = Recipe(take).Both(tone => tone.High(Floor));
        if (!mix.Ring)
            mix = mix.Trim();
        // LevelFor reads the mix before Db changes it. The limiter goes last because a positive
        // gain can lift peaks that were harmless before.
        return mix.Db(LevelFor(mix)).Limit();
    }

    /// <summary>A shot is short: set by its loudest 0.4 s alone, it would strike as hard as a dying ship.</summary>
    private double LevelFor(Mix mix)
    {
        // A gain in dB, not a loudness: the distance from what was measured to what is wanted.
        // With Loud at -20 and a measured -26, the sound is raised by 6 dB.
        double level = Loud - Loudness.Loudest(mix);
        // A routine shot gets the smaller of two gains. Say Loud is -20, the loudest 0.4 s measure
        // -30 and the loudest 0.05 s measure -22: the first rule asks for +10 dB, the second
        // allows -20 + 5 + 22 = +7 dB, so it gets 7. Its hardest moment lands at -15, and the shot
        // as a whole stays 3 dB below Loud.
        return Rank == SoundRank.Routine ? Math.Min(level, Loud + HARDEST_BLOW - Loudness.Loudest(mix, BLOW)) : level;
    }
}

/// <summary>Every sound effect of the game.</summary>
public static class Library
{
    /// <summary>
    /// Short names to keep the table narrow. In setting the level, LevelFor treats only ROUTINE
    /// differently, so moving a row into or out of that rank can change its gain even when its
    /// loudness figure stays the same.
    /// </summary>
    private const SoundRank PLAIN = SoundRank.Plain, ROUTINE = SoundRank.Routine, ABILITY = SoundRank.Ability, EVENT = SoundRank.Event,
        STORY = SoundRank.Story;

    /// <summary>
    /// Each row gives name, rank, loudness and recipe; what a number after the recipe means depends
    /// on whether the recipe takes an int, so check that when changing a recipe's signature. Names
    /// are also the base of the clip names and should stay unique. The list is built once, when
    /// Library is first used.
    /// </summary>
    public static IReadOnlyList<Effect> Effects { get; } =
    [
        new("click", PLAIN, -29, InterfaceSounds.Click),
        new("confirm", PLAIN, -25, InterfaceSounds.Confirm),
        new("back", PLAIN, -28, InterfaceSounds.Back),
        new("tab", PLAIN, -29, InterfaceSounds.Tab),
        new("toggle_on", PLAIN, -28, InterfaceSounds.ToggleOn),
        new("toggle_off", PLAIN, -28, InterfaceSounds.ToggleOff),
        new("error", PLAIN, -25, InterfaceSounds.Error),
        new("coins", PLAIN, -24, InterfaceSounds.Coins),
        new("window_open", PLAIN, -28, InterfaceSounds.WindowOpen),
        new("window_close", PLAIN, -29, InterfaceSounds.WindowClose),
        new("countdown", PLAIN, -26, InterfaceSounds.Countdown),
        new("reward_gray", PLAIN, -23, () => InterfaceSounds.Reward(0)),
        new("reward_green", PLAIN, -21, () => InterfaceSounds.Reward(1)),
        new("reward_violet", PLAIN, -19, () => InterfaceSounds.Reward(2)),
        new("reward_gold", PLAIN, -16, () => InterfaceSounds.Reward(3)),
        new("star", PLAIN, -20, InterfaceSounds.Star),
        new("card_plain", PLAIN, -39, () => InterfaceSounds.Card(0)),
        new("card_fine", PLAIN, -38, () => InterfaceSounds.Card(1)),
        new("chest_open", STORY, -16, InterfaceSounds.ChestOpen),

        new("ship_equip", PLAIN, -23, WorkshopSounds.ShipEquip),
        new("module_level", PLAIN, -23, WorkshopSounds.ModuleLevel),
        new("module_rank", PLAIN, -20, WorkshopSounds.ModuleRank),
        new("ship_level", PLAIN, -21, WorkshopSounds.ShipLevel),
        new("ship_rank", STORY, -18, WorkshopSounds.ShipRank),
        new("ship_collected", STORY, -16, WorkshopSounds.ShipCollected),
        new("purchase", PLAIN, -22, WorkshopSounds.Purchase),
        new("craft", PLAIN, -21, WorkshopSounds.Craft),

        new("machine_gun", ROUTINE, -23, BattleSounds.MachineGun, 3, 110),
        new("cannon", ROUTINE, -20, BattleSounds.Cannon, 3, 75),
        new("laser", ROUTINE, -21, BattleSounds.Laser, 3, 110),
        new("missile_launch", ROUTINE, -21, BattleSounds.MissileLaunch, 3, 110),
        new("missile_fly", ROUTINE, -32, BattleSounds.MissileFly, 110, loops: true),
        new("missile_hit", ROUTINE, -18, BattleSounds.MissileHit, 3, 60),
        new("lightning", ROUTINE, -20, BattleSounds.Lightning, 3, 110),
        new("slash", ROUTINE, -21, BattleSounds.Slash, 3, 110),
        new("hull_hit", ROUTINE, -22, BattleSounds.HullHit, 3, 110),
        new("shield_hit", ROUTINE, -23, BattleSounds.ShieldHit, 3, 110),
        new("dodge", ROUTINE, -27, BattleSounds.Dodge, 110),
        .. Enum.GetValues<Faction>().SelectMany(Guns),

        new("death_ray", ABILITY, -14, BattleSounds.DeathRay),
        new("beam", ABILITY, -22, BattleSounds.Beam, 110),
        new("ram", ABILITY, -17, BattleSounds.Ram),
        new("gravity", ABILITY, -20, BattleSounds.Gravity),
        new("charge", ABILITY, -19, BattleSounds.Charge, 110),
        new("charge_release", ABILITY, -24, BattleSounds.ChargeRelease, 110),
        new("great_charge", ABILITY, -22, BossSounds.Charge),
        new("great_charge_release", ABILITY, -24, BossSounds.ChargeRelease),
        new("shield_up", ABILITY, -21, BattleSounds.ShieldUp),
        new("heal", ABILITY, -21, BattleSounds.Heal),
        new("stun", ABILITY, -20, BattleSounds.Stun),
        new("boost", ABILITY, -20, BattleSounds.Boost),
        new("call", ABILITY, -20, BattleSounds.Call),
        new("shroud", ABILITY, -21, BattleSounds.Shroud),
        new("ignite", ABILITY, -23, BattleSounds.Ignite, 110),
        new("freeze", ABILITY, -23, BattleSounds.Freeze, 110),
        new("virus", ABILITY, -24, BattleSounds.Virus, 110),
        new("charge_ready", ABILITY, -21, BattleSounds.ChargeReady),
        new("slow_in", ABILITY, -20, BattleSounds.SlowIn),
        new("slow_out", ABILITY, -21, BattleSounds.SlowOut),

        new("shield_break", EVENT, -17, BattleSounds.ShieldBreak),
        new("explosion_small", ABILITY, -18, take => BattleSounds.Explosion(0, take), 2),
        new("explosion_medium", EVENT, -15, take => BattleSounds.Explosion(1, take), 2),
        new("explosion_large", EVENT, -13, () => BattleSounds.Explosion(2)),
        new("alarm", STORY, -19, BattleSounds.Alarm),
        new("boss_call", STORY, -17, BossSounds.Call),
        new("toll", ABILITY, -17, BossSounds.Toll),
        new("boss_death", EVENT, -13, BossSounds.Death),
        new("longwick_launch", STORY, -16, BossSounds.Launch),
        new("longwick_sortie", STORY, -16, Stings.Sortie),
        new("longwick_death", EVENT, -13, BossSounds.LampGoesOut),
        new("level_up", STORY, -16, Stings.LevelUp),
        new("wave_start", STORY, -17, Stings.WaveStart),
        new("wave_next", EVENT, -18, BattleSounds.WaveNext),
        new("victory", STORY, -14, Stings.Victory),
        new("defeat", STORY, -18, Stings.Defeat),

        new("portal_kick", ROUTINE, -25, ArcadeSounds.Kick, 3, 110),
        new("portal_coin", PLAIN, -23, ArcadeSounds.Coin),
        new("drift_lantern", PLAIN, -24, ArcadeSounds.Lantern),
        new("drift_shard", PLAIN, -22, ArcadeSounds.Shard),
        new("drift_mine", ABILITY, -16, ArcadeSounds.Mine),
        new("drift_way_out", STORY, -16, ArcadeSounds.WayOut),
        new("fighter_shot", ROUTINE, -29, ArcadeSounds.FighterShot, 3, 110),
        new("raider_shot", ROUTINE, -27, ArcadeSounds.RaiderShot, 3, 110),
        new("pylon_hit", EVENT, -16, ArcadeSounds.PylonHit),
        new("drift_wreck", EVENT, -14, ArcadeSounds.ShipLost),
        new("raider_death", ABILITY, -21, ArcadeSounds.RaiderBurst, 3),
        new("fighter_death", EVENT, -14, ArcadeSounds.FighterLost),
        new("found_repair", ABILITY, -21, ArcadeSounds.FoundRepair),
        new("found_shield", ABILITY, -21, ArcadeSounds.FoundShield),
        new("found_weapon", ABILITY, -21, ArcadeSounds.FoundWeapon),

        new("engine_ormund", ROUTINE, -36, Engines.Ormund, loops: true),
        new("engine_selhane", ROUTINE, -37, Engines.Selhane, loops: true),
        new("engine_tavrik", ROUTINE, -37, Engines.Tavrik, loops: true),
        new("engine_ravel", ROUTINE, -36, Engines.Ravel, loops: true),
        new("engine_ullage", ROUTINE, -37, Engines.Ullage, loops: true),
    ];

    /// <summary>
    /// The cannon and laser once more, dressed for one faction, with the level and floor of the
    /// plain rows, so a change there has to be repeated here. These lambdas take no take number,
    /// which makes 75 and 110 floors and leaves each gun with one take. A new Faction value gets
    /// its two rows without further work, under its name in lower case.
    /// </summary>
    private static Effect[] Guns(Faction faction) =>
    [
        new($"cannon_{faction}".ToLowerInvariant(), ROUTINE, -20, () => Factions.Dress(BattleSounds.Cannon(), faction), 75),
        new($"laser_{faction}".ToLowerInvariant(), ROUTINE, -21, () => Factions.Dress(BattleSounds.Laser(), faction), 110),
    ];
}
