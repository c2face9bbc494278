using System.Reflection;

namespace Server;

/// <summary>Makes a filled record of any kind that the inbox brings, to see what a game does with it.</summary>
public sealed class SampleRecords(ServerState state)
{
    /// <summary>The name of a record whose effect throws.</summary>
    public const string BROKEN = "broken";

    private static readonly Dictionary<string, Type> s_kinds = typeof(EventDataBase).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(EventDataBase)) && !type.IsAbstract).ToDictionary(type => type.Name);

    public static IEnumerable<string> Kinds => s_kinds.Keys.Append(BROKEN);

    /// <summary>Null for a kind that there isn't.</summary>
    public EventDataBase? Make(string kind)
    {
        if (kind == BROKEN)
            return new ClanRewardMessage { Reward = [null!] };
        if (!s_kinds.TryGetValue(kind, out Type? type))
            return null;

        var record = (EventDataBase)Activator.CreateInstance(type)!;
        foreach (PropertyInfo member in type.GetProperties().Where(IsFilled))
        {
            if (Sample(member, kind) is { } value)
                member.SetValue(record, value);
        }

        return record;
    }

    /// <summary>Not what every record has: the server itself sets that.</summary>
    private static bool IsFilled(PropertyInfo member) => member.CanWrite && member.IsDefined(typeof(Rududa.MemberAttribute))
        && member.DeclaringType != typeof(EventDataBase) && member.DeclaringType != typeof(MailDataBase);

    private object? Sample(PropertyInfo member, string kind) => member.Name.ToUpperInvariant() switch
    {
        "SLOTID" => Slot?.SlotId,
        "LOCPREFIX" => null,

        // Two of them make another Patron level than one or three, so a script can tell how many have arrived.
        "AMOUNT" => 300,
        _ when member.PropertyType == typeof(int) => 10,
        _ when member.PropertyType == typeof(long) => 10L,
        _ when member.PropertyType == typeof(string) => $"{kind} {member.Name}",
        _ when member.PropertyType == typeof(LocalizedString) => new LocalizedString($"{kind} {member.Name}"),
        _ when member.PropertyType == typeof(List<SecureItemPack>) => new List<SecureItemPack> { new(CurrencyStorage.Const.GoldId, 10) },
        _ when member.PropertyType == typeof(PlayerInfo) => state.Population.Find(Population.FIRST_ID)?.Card,

        // Not as the slot would sell it, which depends on the player.
        _ when member.PropertyType == typeof(PurchaseContextBase) =>
            new ItemsPurchaseContext(0, new SecureItemPack(CurrencyStorage.Const.GoldId, 10)) { StoreSlotId = Slot?.SlotId ?? -1 },
        _ when member.PropertyType == typeof(Dictionary<long, int>) => new Dictionary<long, int> { [state.Now] = 10 },
        _ => null,
    };

    private IAPStoreRegularSlot? Slot => state.Content.General.IAPStore.Slots.FirstOrDefault();
}
