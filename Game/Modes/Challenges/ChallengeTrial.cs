/*
 * Plays a challenge's difficulties as test battles, up to two for each. PlayRound picks the
 * difficulties and fleet levels, and Fight prepares the record so that StartChallenge doesn't
 * refuse for level, tries or stamina.
 */
using static System.FormattableString;

namespace Game.Modes;

/// <summary>
/// <c>--mode challenge:ID[:DIFFICULTY]</c>: each difficulty, or one, with a fleet of the level that it asks for, and again with one of the
/// level that the difficulty before it asks for.
/// </summary>
public sealed class ChallengeTrial : ModeTrial
{
    public override string Name => "challenge";

    protected override void PlayRound()
    {
        ChallengeData challenge = Challenge.Storage.Get(Argument(0, -1)) ?? throw new ScriptException("There is no such challenge");
        int only = Argument(1, 0);
        // The argument counts from 1, the enum from 0: 2 picks the difficulty of value 1, and 0 or
        // no argument picks all.
        foreach (ChallengeDifficulty difficulty in Challenge.Difficults.Where(difficulty => only == 0 || (int)difficulty == only - 1))
        {
            int level = challenge.GetDescription(difficulty)!.RequiredLevel;
            // Without a description one step below, both levels are equal and the second fight is
            // skipped.
            int before = challenge.GetDescription(difficulty - 1)?.RequiredLevel ?? level;
            Fight(challenge, difficulty, level, Invariant($"{(int)difficulty + 1} at {level}"));
            if (before < level)
                Fight(challenge, difficulty, before, Invariant($"{(int)difficulty + 1} at {before}"));
        }
    }

    private void Fight(ChallengeData challenge, ChallengeDifficulty difficulty, int level, string step)
    {
        // The player's level follows the difficulty, not the fleet: a weaker fleet must still pass
        // the unlock check.
        int needed = challenge.GetDescription(difficulty)!.RequiredLevel;
        if (Me.Level < needed)
            RecordCommands.Level([Invariant($"{needed}")]);
        DrawShips(level, challenge.MatchFilter);
        Fill(Me.HeroCollection.GetChallengeDeck(challenge.Id), Me.HeroCollection.GetHeroesForDefaultDeck());
        // A victory uses up a try, so they are refilled before each fight.
        Challenge.Instance.GetProgress(challenge.Id)!.OnCompletionCooldown();
        Me.Inventory.Add(new ItemPack(CurrencyStorage.GetResourceId(CurrencyType.Stamina), Challenge.Storage.StaminaCost), ignoreCap: true);
        Fight(step, () => Challenge.Instance.StartChallenge(challenge, difficulty));
    }
}
