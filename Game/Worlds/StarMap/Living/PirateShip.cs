namespace Game.Worlds;

/// <summary>A pirate's ship on the star map. It attacks when it touches the player's, or when the player has flown up to it.</summary>
public sealed class PirateShip : NodeMapShip
{
    private ColliderEventListener? m_colliderEventListener;

    /// <summary>Set by the spawner that has made the ship.</summary>
    public Action? OnAttack { get; set; }

    protected override void OnWake()
    {
        base.OnWake();
        OnClick += OnPirateClick;
    }

    protected override void ViewHasSet(ShipView shipView)
    {
        m_colliderEventListener = shipView.Listener;
        if (m_colliderEventListener is not { Collider: { } collider } listener)
        {
            KzLog.Error($"Can't find ColliderEventListener on ship {name}");
            return;
        }

        collider.isTrigger = true;
        listener.OnTriggerEnterEvent.Add(OnContact);
        if (listener.Profile.Type == ColliderType.CampaignShip)
            return;

        KzLog.Error(
            $"Pirate collider profile has wrong setting = {listener.Profile.Type}! Set type to {ColliderType.CampaignShip} in prefab. " +
            "Old collision logic will be used,");
        OnArrive += () => OnAttack?.Invoke();
    }

    private void OnContact(TriggerEventData contact)
    {
        if (contact.collider.Get<ColliderEventListener>() is { } other && EpisodeMap.Instance?.Ship.Alive() is { } player &&
            other.InParents<NodeMapShip>() == player)
        {
            OnAttack?.Invoke();
        }
    }

    private void OnPirateClick() =>
        EpisodeMap.Instance?.ParkToShip(this, new TriggerTask(), onParked: () => OnAttack?.Invoke(), onUnparked: null);
}
