/*
 * Plays a battle step by step and writes a timed line for each change of state, each cast other
 * than an auto attack and each death. Tell makes the story itself the current BattleHost, so that
 * CreateUnit can supply units that report back through Note. Follow adds the state changes and
 * ship lists between steps. All lines gather in one buffer that is never emptied, so each battle
 * needs a BattleStory of its own.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Game.Battle;

/// <summary>Fights one battle on the bare rules and tells it line by line: states, casts, deaths and the result.</summary>
public class BattleStory : BattleHost
{
    private readonly StringBuilder m_text = new();
    private BattleRunner? m_runner;

    /// <summary>Abilities that threw.</summary>
    public int FailureCount { get; private set; }

    /// <summary>The story, with a last line that is a hash of all before it.</summary>
    public string Tell(BattleSetup setup)
    {
        BattleHost previous = Current;
        // Set before the start and kept until the last step, because BattleRunner.Step reads the
        // server time from the current host; the finally block restores the previous one even when
        // the battle throws.
        Current = this;
        try
        {
            using BattleRunner runner = BattleRunner.Start(setup.Aggressors, setup.Defenders)
                ?? throw new FormatException("A side has no ships");
            // Until this is set, Note stamps its lines with 0.00.
            m_runner = runner;
            Follow(runner);
            FailureCount = runner.Battle.FailureCount;
        }
        finally
        {
            Current = previous;
        }

        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes(m_text.ToString()));
        // The first 8 bytes make 16 hex digits, enough to compare two runs by their last line.
        return $"{m_text}hash {Convert.ToHexStringLower(hash, 0, 8)}\n";
    }

    public override Unit CreateUnit(IUnitInstance instance) => new NarratedUnit(instance, this);

    /// <summary>Adds a line under the present battle time.</summary>
    public void Note(string text) => m_text.Append(CultureInfo.InvariantCulture, $"{m_runner?.Elapsed ?? 0,7:0.00}  {text}\n");

    protected static string Label(Unit unit) => $"{unit.Cell} {unit.Name}";

    private void Follow(BattleRunner runner)
    {
        BattleInstance battle = runner.Battle;
        while (!runner.IsFinished)
        {
            // States are compared only after a whole step, so if one step passes through several,
            // just the last is told.
            BattleInstanceState before = battle.State;
            runner.Step();
            if (battle.State == before)
                continue;

            Note(battle.State.ToString());
            if (battle.State == BattleInstanceState.RoundActive)
                ListShips(battle, $"wave {battle.DefenderIndex + 1} of {battle.DefenderCount} begins");
            else if (battle.State == BattleInstanceState.RoundEnd)
                ListShips(battle, $"wave {battle.DefenderIndex + 1} ends: {battle.LastRoundResult}");
        }

        BattleResult result = battle.Result!;
        string ending = result.Timeout ? "time ran out" : $"{result.Stars} stars";
        Note(string.Create(CultureInfo.InvariantCulture, $"{result.EndType} after {runner.Elapsed:0.00} s, {ending}"));
    }

    private void ListShips(BattleInstance battle, string heading)
    {
        Note(heading);
        foreach (Unit unit in battle.Battlefield.GetAliveUnits())
        {
            // Progress of 0.456 is shown as 46 %, and a ship without an active ability as 0 %.
            int charge = (int)MathF.Round(100 * (unit.GetCharge(AbilityType.Active, 0)?.Progress01 ?? 0));
            Note(
                $"  {Label(unit)}@{unit.Level}: health {unit.Health}/{unit.MaxHealth}, " +
                $"shield {unit.Shield}/{unit.MaxShield}, charge {charge} %");
        }
    }

    protected class NarratedUnit(IUnitInstance instance, BattleStory story) : HeadlessUnit(instance)
    {
        public override void OnUseAbility(AbilityBase usedAbility)
        {
            if (usedAbility.Type != AbilityType.Auto)
                story.Note($"{Label(this)} casts {usedAbility.IData?.Name} ({usedAbility.Type} {usedAbility.Id})");

            base.OnUseAbility(usedAbility);
        }

        protected override void OnDeath(DamageOut damageOut)
        {
            // Noted before the base call, so that this line precedes any that the base call leads
            // to. Without a caster the killer is left out.
            story.Note($"{Label(this)} is destroyed" + (damageOut.In.Caster is { } killer ? $" by {Label(killer)}" : ""));
            base.OnDeath(damageOut);
        }
    }
}
