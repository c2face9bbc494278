namespace Game.UI;

/// <summary>Finds the icon that tells which ships a challenge admits.</summary>
public static class ChallengeMark
{
    /// <summary>That of the faction or else of the first role; empty where all ships may fight.</summary>
    public static string Of(ChallengeData challenge) =>
        HeroStorage.Instance.Items.FirstOrDefault(challenge.MatchFilter) is not { } ship ? ""
        : challenge.Fraction != UnitFraction.None ? ship.Faction?.Icon ?? ""
        : challenge.ShipRoles.Count > 0 ? ship.Role?.Icon ?? ""
        : "";
}
