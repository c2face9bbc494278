// Shell: the window itself.
namespace Game.UI;

/// <summary>Where the player chooses the fleet for a battle.</summary>
public sealed class DeckWindow : Window
{
    /// <summary>
    /// Each set of deck rules hands its own member to the DeckRules constructor. The numbers are
    /// written out, so a member put in between does not shift the others.
    /// </summary>
    public enum Mode
    {
        None = 0,
        Campaign_Mission = 1,
        Mine = 2,
        Pirates = 3,
        Crusade = 4,
        Arena = 5,
        Challenge = 6,
        Titan = 7,
        Dreadnought = 8,
        GrandArena_Attack = 9,
        GrandArena_Defense = 10,
        Clan_Boss = 11,
        ClanWar = 12,
        ClanWar_Def = 13,
        ImmortalEventBoss = 14,
        PlayerProfileDefenseSet = 15,
        PlayerProfileDefenseBattle = 16,
    }

    public void InitCampaign_Mission(MissionData mission, MissionDifficulty diff)
    {
    }
}
