/*
 * Carries one account's state as plain values, from bans and mutes to progress and payments, and
 * neither computes nor checks any of them, so whoever reads it must interpret the figures.
 */
namespace Game.Core;

/// <summary>A player's account, as the administration service reports it.</summary>
public sealed class UserDataRequestResult
{
    /// <summary>
    /// Reason and time of a ban are separate members, as are those of a mute below, and nothing
    /// here keeps a pair consistent.
    /// </summary>
    [Member(1)] public EffectReason BanReason { get; set; }
    [Member(2)] public int BanTime { get; set; }
    [Member(3)] public int ClainId { get; set; }
    [Member(4)] public int Experience { get; set; }
    [Member(5)] public GameMasterPerks GMPerks { get; set; }
    [Member(6)] public int HardMission { get; set; }
    [Member(7)] public int Level { get; set; }
    [Member(8)] public int LoginTime { get; set; }
    [Member(9)] public int MainMission { get; set; }
    [Member(10)] public bool MarkedForDeletion { get; set; }
    [Member(11)] public EffectReason MuteReason { get; set; }
    [Member(12)] public int MuteTime { get; set; }
    [Member(13)] public int NextLevelExperience { get; set; }
    [Member(14)] public int NextVipLevelExperience { get; set; }
    /// <summary>
    /// This and the platform's name may be null, unlike the numbers, which are 0 when not set.
    /// </summary>
    [Member(15)] public string? PlatformId { get; set; }
    [Member(16)] public string? PlatformName { get; set; }
    [Member(17)] public float PlayerPower { get; set; }
    [Member(18)] public int RegTime { get; set; }
    [Member(19)] public int TotalPayment { get; set; }
    [Member(20)] public int VipExperience { get; set; }
    [Member(21)] public int VIPLevel { get; set; }
}
