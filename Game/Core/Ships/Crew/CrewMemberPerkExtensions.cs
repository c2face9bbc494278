namespace Game.Core;

/// <summary>The perks as a player reads them.</summary>
public static class CrewMemberPerkExtensions
{
    public static string GetName(this CrewMemberPerk perk) => TextStorage.GetText($"CrewWindow_Perk_{perk}");
}
