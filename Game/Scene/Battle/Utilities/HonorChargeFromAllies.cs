namespace Game.Scene;

/// <summary>On a caster's effect: links every other ship of its side to the caster for as long as the effect lives.</summary>
public sealed class HonorChargeFromAllies : Component
{
    private readonly List<FxLink> m_links = [];

    public Ship? Ship { get; set; }

    protected override void OnStart()
    {
        foreach (Unit ally in Ship?.Battlefield?.GetAliveUnits(Ship.Side) ?? [])
        {
            if (ally == Ship
                || BattleSettings.CreateEffect(BattleSettings.Instance.HonorLinkPrefab, null, battleEffect: true) is not { } link)
                continue;

            link.Action(ally, ally.GetTransform(), Ship!.GetTransform());
            m_links.Add(link);
        }
    }

    protected override void OnDestroy() => m_links.ForEach(link => link.Alive()?.DestroyEffect());
}
