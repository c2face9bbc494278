namespace Game.UI;

/// <summary>The fleet that visitors of the player's profile can fight.</summary>
public sealed class ProfileDefenseDeck() : DeckRules(DeckWindow.Mode.PlayerProfileDefenseSet, HeroDeckType.PlayerProfileDefense)
{
    public override bool IsDefense => true;
    public override bool MayBeEmpty => true;
}

/// <summary>A battle against the fleet in another player's profile.</summary>
public sealed class ProfileBattleDeck(ProfileBattleState battle)
    : DeckRules(DeckWindow.Mode.PlayerProfileDefenseBattle, HeroDeckType.PlayerProfileDefenseBattle)
{
    public override EnemySide GetEnemy(int index) => EnemySide.Of(battle.OpponentDeck);

    public override bool Start() => battle.TryStartBattle();
}
