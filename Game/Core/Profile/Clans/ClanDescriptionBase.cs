/*
 * Carries a clan's stored fields and derives the texts for labels from them. Name and Message keep
 * the raw text, while FormattedName and FormattedMessage validate it anew at each read, so a
 * changed limit or text shows at once.
 */
namespace Game.Core;

public enum ClanType { Open = 0, Closed = 1 }

/// <summary>A clan as the server stores it.</summary>
public class ClanDescriptionBase
{
    [Member(1), Key("_id")] public int ClanId { get; set; }
    [Member(2), Key("name")] public string Name { get; set; } = "";
    [Member(4), Key("type")] public ClanType ClanType { get; set; }
    [Member(5), Key("msg")] public string Message { get; set; } = "";
    [Member(6), Key("mems")] public int CachedMemberCount { get; set; }
    [Member(7), Key("tpow")] public float CachedTotalPower { get; set; }
    [Member(8), Key("creator_id")] public int CreatorId { get; set; } = SharedConsts.INVALID_CLIENT_ID;
    [Member(9), Key("members_ids")] public List<int> MembersIds { get; set; } = [];
    [Member(10), Key("mems_upd_timestamp")] public int CachedMemberCountLastUpdate { get; set; } = -1;

    /// <summary>
    /// Cut to the configured length and stripped of closing tags before it is escaped.
    /// </summary>
    public string FormattedName => Names.GetClanNameValidated(Name);
    public string FormattedMessage => Names.GetClanMessageValidated(Message);
}
