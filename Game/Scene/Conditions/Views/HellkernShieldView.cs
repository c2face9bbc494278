/*
 * Builds, updates and clears the shield effects that one condition spreads over its caster's side.
 * OnBegin orders the living ships by position, gives them bubbles and joins them with links;
 * OnFrameUpdate passes the shared health to the bubbles, and OnEnd bursts these and removes the
 * rest. The lists are emptied at the end, which lets OnBegin build again.
 */
namespace Game.Scene;

/// <summary>
/// One shield over a whole side: a bubble on every ship, a ring of links through them, and a mark on the one that holds it.
/// </summary>
public sealed class HellkernShieldView(HellkernShield logic) : ConditionBaseVirtualView(logic)
{
    private readonly List<FxBearShield> m_shields = [];
    private readonly List<FxLink> m_links = [];

    private FxBearCritDebuff? m_mainShield;

    /// <summary>
    /// Sets the order in which the links run: right, back, left, front, with any other position
    /// ahead of them.
    /// </summary>
    public static int GetPriority(BattlePos position) => position switch
    {
        BattlePos.Right => 1,
        BattlePos.Back => 2,
        BattlePos.Left => 3,
        BattlePos.Front => 4,
        _ => 0,
    };

    public override void OnBegin()
    {
        if (!logic.Caster.LiveBody || logic.Target.LiveBody is not { } holder || logic.Caster.Battlefield is not { } field
            || m_shields.Count > 0)
            return;

        BattleSettings settings = BattleSettings.Instance;
        List<Unit> ring = [.. field.GetAliveUnits(logic.Caster.Side).OrderBy(unit => GetPriority(unit.Cell!.Position))];
        m_mainShield = Fx.SpawnUnder(settings.HellkernShieldMainPrefab, holder.transform);
        for (int i = 0; i < ring.Count; i++)
        {
            if (Fx.SpawnUnder(settings.HellkernShieldPrefab, ring[i].Body?.transform) is { } shield)
                m_shields.Add(shield);

            // The remainder closes the ring: three ships are linked 0 to 1, 1 to 2 and 2 to 0. A
            // lone ship would be linked to itself, so it gets none.
            if (ring.Count > 1 && Fx.Spawn(settings.HellkernLinkPrefab) is { } link)
            {
                link.Action(ring[i], ring[i].GetTransform(), ring[(i + 1) % ring.Count].GetTransform());
                m_links.Add(link);
            }
        }
    }

    public override void OnFrameUpdate()
    {
        foreach (FxBearShield shield in m_shields)
            shield.Alive()?.SetDurability01(logic.Health01);
    }

    public override void OnEnd()
    {
        m_shields.ForEach(shield => shield.Alive()?.DestroyEffect());
        m_links.ForEach(link => Fx.Remove(link));
        m_shields.Clear();
        m_links.Clear();
        Fx.Remove(m_mainShield);
    }
}
