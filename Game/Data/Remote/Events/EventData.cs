/*
 * Turns the loosely keyed parameters of a gameplay event into typed values for one activity. An
 * instance starts with defaults, SetValues then fills it, and IsValid is meaningful only after
 * that. Each subclass reads its own keys through Get, which puts a fallback in place of a missing
 * value, and the base reads what they share.
 */
namespace Game.Data;

/// <summary>What a running event changes for one activity. Made for each request from the event's parameters.</summary>
public abstract class EventData
{
    /// <summary>
    /// Stays -1 until SetValues has run.
    /// </summary>
    public int ServerId { get; private set; } = -1;
    public string Icon { get; private set; } = "";
    public abstract EventType Type { get; }

    /// <summary>Whether the values can be used.</summary>
    public abstract bool IsValid { get; }

    /// <summary>
    /// An override must call this first or last, or ServerId and Icon keep their defaults.
    /// </summary>
    public virtual void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        ServerId = anEvent.ServerId;
        anEvent.TryGet("icon", activity, out string icon);
        Icon = icon;
    }

    /// <summary>
    /// Both ends count: 0 and 100 pass, -1 and 101 do not.
    /// </summary>
    protected static bool IsPercent(int value) => value is >= 0 and <= 100;

    /// <summary>
    /// The fallback also hides the difference between a missing key and one that holds the same
    /// number.
    /// </summary>
    protected static int Get(GameplayEvent anEvent, EventActivity activity, string key, int fallback = 0) =>
        anEvent.TryGet(key, activity, out int value) ? value : fallback;
}

/// <summary>Discounts on steps of the ship factory.</summary>
public sealed class FactoryEvent : EventData
{
    public override EventType Type => EventType.Factory;
    /// <summary>
    /// A missing discount is read as 0 and counts as valid; 120 is kept as it is, and only this
    /// check rejects it.
    /// </summary>
    public override bool IsValid => IsPercent(DiscountPercent);
    public int DiscountPercent { get; private set; }

    public override void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        base.SetValues(anEvent, activity);
        DiscountPercent = Get(anEvent, activity, "discount");
    }
}

/// <summary>Another variant of the crusade.</summary>
public sealed class CrusadeEvent : EventData
{
    public override EventType Type => EventType.Crusade;
    public override bool IsValid => true;
    public bool IsInfinite { get; private set; }
    public bool BanRepickEnabled { get; private set; }

    public override void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        base.SetValues(anEvent, activity);
        // Any number but 0 switches the flag on, and a missing key leaves it off.
        IsInfinite = Get(anEvent, activity, "infinite") != 0;
        BanRepickEnabled = Get(anEvent, activity, "banRepickEnabled") != 0;
    }
}

/// <summary>Names the pirate hunt's configuration.</summary>
public sealed class InvasionEvent : EventData
{
    public override EventType Type => EventType.Invasion;
    public override bool IsValid => true;
    public int ConfigId { get; private set; } = -1;

    public override void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        base.SetValues(anEvent, activity);
        // The fallback is -1 instead of 0, so a missing configuration cannot be taken for one with
        // id 0.
        ConfigId = Get(anEvent, activity, "config_id", -1);
    }
}

/// <summary>An event whose feature reads the event itself.</summary>
public sealed class CustomEvent : EventData
{
    /// <summary>
    /// SetValues is not overridden, so only the server id and the icon are filled.
    /// </summary>
    public override EventType Type => EventType.Custom;
    public override bool IsValid => true;
}
