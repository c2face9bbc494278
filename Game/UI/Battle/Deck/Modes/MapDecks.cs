namespace Game.UI;

// What is met on the star map is fought with the campaign's deck.

/// <summary>The fleet that holds a mine.</summary>
public sealed class MineDeck(MineState mine) : DeckRules(DeckWindow.Mode.Mine)
{
    public override string FailureText => "Start mine battle failed";
    public override string? Place => MineBriefingWindow.PLACE;

    public override EnemySide GetEnemy(int index) => EnemySide.Of(mine.Enemy?.Deck);

    public override bool Start() => MineStates.StartBattle(mine.EpisodeId);
}

/// <summary>Pirates: a designed army, or a fleet made to match the player's.</summary>
public sealed class PirateDeck(PirateState pirate) : DeckRules(DeckWindow.Mode.Pirates)
{
    public override string FailureText => "Start pirate battle failed";

    public override EnemySide GetEnemy(int index) =>
        pirate.PrefabId != 0 ? EnemySide.Of(pirate.Army) : EnemySide.Of(pirate.PlayerInfo?.Deck);

    public override bool Start() => SpaceEntityStates.StartBattle(pirate.Id);
}

/// <summary>A dreadnought's escort.</summary>
public sealed class DreadnoughtDeck(DreadnoughtState dreadnought) : DeckRules(DeckWindow.Mode.Dreadnought)
{
    public override string FailureText => "Start dreadnought battle failed";

    public override EnemySide GetEnemy(int index) => EnemySide.Of(dreadnought.Player?.Deck);

    public override bool Start() => DreadnoughtsState.StartBattle(dreadnought.Id);
}
