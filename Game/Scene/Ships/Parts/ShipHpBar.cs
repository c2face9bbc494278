namespace Game.Scene;

/// <summary>Keeps the pooled bar over a ship in step with its health, shield and charge.</summary>
public sealed class ShipHpBar(Ship owner) : IDisposable
{
    public const string POOL_ID = "ship_hp_bar";

    private const float POLAR_BEAR_SCALE = 1.25f;

    /// <summary>Of the way from a boss's middle to its bow: over its middle the bar would lie across the ship that flies beyond.</summary>
    private const float BOSS_BAR_TO_BOW = 0.5f;

    private UI_HpBar? m_uiHpBar;

    public bool IsShown => m_uiHpBar && m_uiHpBar.obj.activeSelf;

    public void Instantiate()
    {
        if (m_uiHpBar || owner.GetTransform() is not { } model)
            return;

        m_uiHpBar = StaticPool.Instance.GetInstance(POOL_ID, BattleSettings.Instance.UI_HpBar?.obj, true)?.Get<UI_HpBar>();
        if (!m_uiHpBar)
            return;

        m_uiHpBar.transform.AttachTo(model, (owner.HasTag(UnitTags.Type.PolarBear) ? POLAR_BEAR_SCALE : 1) / model.localScale.x);
        m_uiHpBar.IsEnemy = owner.Side == BattleSide.Defender;
        m_uiHpBar.IsDimmed = false;
        m_uiHpBar.StaysBelowHeader = owner.Player?.BattleInstance?.Type == BattleType.ClanBoss;
        m_uiHpBar.HasShield = owner.MaxShield > 0;
        m_uiHpBar.ShieldIsHealth = owner.HasTag(UnitTags.Type.ShieldIsHealth);
        m_uiHpBar.SetRoleIcon(owner.Data.Role);
        UpdatePosition();
        UpdateAll();
    }

    /// <summary>Needed once: afterwards the bar moves with the model.</summary>
    public void UpdatePosition()
    {
        if (!m_uiHpBar || owner.View is not { } view)
            return;

        Vector3 offset = (owner.Side == BattleSide.Defender ? view.HpBarDefenderPosition : view.HpBarAgressorPosition) - view.WorldPosition;
        m_uiHpBar.DecksRise = null;
        m_uiHpBar.Roll = null;
        if (view.Behaviour.ShipRenderer.sharedMesh is { } hull)
        {
            float heading = owner.Side == BattleSide.Defender ? -1 : 1;
            m_uiHpBar.Roll = new HullRoll(view.Behaviour, hull, heading);
            if (owner.HasTag(UnitTags.Type.Boss))
            {
                offset += view.Behaviour.transform.forward * (hull.bounds.max.z * BOSS_BAR_TO_BOW);
                m_uiHpBar.DecksRise = HullFittings.GetRise(hull, heading, offset) * view.Behaviour.Scale;
            }
        }

        m_uiHpBar.transform.position = view.Behaviour.WorldPosition + offset * view.Behaviour.Scale;
    }

    public void UpdateHealth() => m_uiHpBar.Alive()?.SetHpValue(owner.NormalizedHealth);

    public void UpdateShield() => m_uiHpBar.Alive()?.SetShieldValue(owner.NormalizedShield);

    public void UpdateCharge()
    {
        if (owner.GetCharge(AbilityType.Active, 0) is { } charge)
            m_uiHpBar.Alive()?.SetChargeValue(charge.Progress01);
    }

    public void UpdateAll()
    {
        UpdateHealth();
        UpdateShield();
        UpdateCharge();
    }

    /// <summary>What it covers, as <see cref="CombatTextRoom"/> measures; null while it is hidden.</summary>
    public Rect? GetArea(Camera camera) => IsShown ? m_uiHpBar!.GetArea(camera) : null;

    /// <summary>The decks behind a boss's bar, on which no number may lie.</summary>
    public Rect? GetDecks(Camera camera) => m_uiHpBar.Alive()?.GetDecks(camera);

    public void SetDimmed(bool isDimmed) => m_uiHpBar.Alive()?.IsDimmed = isDimmed;

    public void SetActive(bool isActive) => m_uiHpBar.Alive()?.obj.SetActive(isActive);

    public void Dispose()
    {
        StaticPool.Instance.Return(POOL_ID, m_uiHpBar.Alive()?.obj);
        m_uiHpBar = null;
    }
}
