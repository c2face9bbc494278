/*
 * Turns effects that the battle rules name into prefabs, materials or animations on a ship's view.
 * Show picks the treatment by effect and takes the assets from BattleSettings. Fire shields go
 * through ShowOnce, which remembers them in m_flames until they are destroyed; the other effects
 * leave no record here, so repeated calls spawn their prefabs again.
 */
namespace Game.Scene;

/// <summary>Shows what the rules ask for by its meaning, outside any ability.</summary>
public sealed class RuleEffects
{
    /// <summary>
    /// Shields now showing. The effect is part of the key, so a unit can wear both kinds of fire
    /// shield at once.
    /// </summary>
    private readonly Dictionary<(Unit Carrier, BattleEffect Effect), SceneObject> m_flames = [];

    public void Show(Unit unit, BattleEffect effect)
    {
        // A unit without a body gets nothing, and the request is not kept for later.
        if (unit.Body is not { } view)
            return;

        BattleSettings settings = BattleSettings.Instance;
        switch (effect)
        {
            case BattleEffect.FireShield or BattleEffect.FireShieldDamageReturn:
                ShowOnce((unit, effect), effect == BattleEffect.FireShield ? settings.FireShield : settings.FireShieldDamageReturn);
                break;
            case BattleEffect.ZealotShield:
                Fx.SpawnUnder(settings.ZealotShieldPrefab, view.Model);
                break;
            case BattleEffect.ExecutorPassive:
                Fx.SpawnUnder(settings.ExecutorPassivePrefab, view.transform);
                break;
            case BattleEffect.ExecutorPhantomSpawn:
                Fx.SpawnUnder(settings.ExecutorPhantomSpawnPrefab, view.transform);
                break;
            case BattleEffect.FrakirPassive:
                Fx.SpawnUnder(settings.FrakirPassivePrefab, view.transform);
                break;
            case BattleEffect.KrisDeath or BattleEffect.KrisDeathWave:
                // Spawned at a point in the world, not under the ship, so it is not tied to the
                // ship's transform.
                Fx.Spawn(effect == BattleEffect.KrisDeath ? settings.KrisDeadPrefab : settings.KrisDeadWavePrefab, view.WorldPosition);
                break;
            // Without a material in the settings no case matches, and the ship keeps its look.
            case BattleEffect.FrakirPhantom when settings.FrakirPhantomMaterial is { } ghost:
                foreach (MeshRenderer renderer in view.Behaviour.ShipRenderers.Append(view.Behaviour.ShipRenderer))
                    renderer.Alive()?.sharedMaterial = ghost;
                break;
            case BattleEffect.BossRage:
                ShowRage(unit, view.Behaviour.InChildren<BossShipShell>());
                break;
        }
    }

    private static void ShowRage(Unit unit, BossShipShell? boss)
    {
        // A shell that is already active is left alone, so repeated rage does not restart the
        // animation. Only a missing component leads to the warning.
        if (boss && boss.Shell is { IsActive: false } shell && shell.SetMaterial(BattleSettings.Instance.RageMaterial))
            shell.PlayAnimation("boss_rage_add");
        else if (!boss && unit.IsFirstFault(null, nameof(BossShipShell)))
            KzLog.Warning("Boss Ship Shell component is not attached to boss ship");
    }

    private void ShowOnce((Unit Carrier, BattleEffect Effect) key, SceneObject? template)
    {
        // A spawn that yields nothing is not recorded, so the next request tries again.
        if (m_flames.ContainsKey(key) || Fx.SpawnUnder(template, key.Carrier.GetTransform()) is not { } shown)
            return;

        m_flames[key] = shown;
        // Frees the key when the shield goes; otherwise this unit could never show that effect
        // again.
        shown.GetOrAdd<LifeTime>().OnDestroyEvent = () => m_flames.Remove(key);
    }
}
