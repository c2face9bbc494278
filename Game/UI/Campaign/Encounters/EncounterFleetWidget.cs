namespace Game.UI;

/// <summary>Who is met on the star map: the ship itself, large, its commander, and the fleet.</summary>
public sealed class EncounterFleetWidget : Form
{
    [Serialize] private UILabel m_name = null!, m_level = null!, m_power = null!, m_powerValue = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private ShipModelWidget m_leader = null!;
    [Serialize] private List<ShipWidgetMob> m_ships = [];

    /// <param name="model">What the player has met on the map. Where nothing flies there, the strongest ship of the fleet is shown.</param>
    public void SetContent(PlayerInfo? commander, EnemySide fleet, string? model = null)
    {
        List<IUnitInstance> ships = [.. fleet.Ships.OfType<IUnitInstance>()];
        m_name.text = commander?.FormattedName ?? "";
        m_level.SetTextById("PirateDialogWindow_Level", commander?.Level ?? 0);
        m_power.SetTextById("PirateDialogWindow_Power");
        m_powerValue.text = fleet.PowerText == "" ? "0" : fleet.PowerText;
        Avatars.SetAvatar(m_avatar, m_avatarFrame, commander);
        m_leader.SetEnabled(true);
        if (model is not null)
            m_leader.LoadModel(model);
        else if (ships.MaxBy(ship => ship.Power) is { } leader)
            m_leader.LoadModel(leader);
        else
            m_leader.DestroyModel();
        UIHelper.InitWidgets(m_ships, ships.Count, (i, card) => card.SetContent(ships[i]));
    }
}
