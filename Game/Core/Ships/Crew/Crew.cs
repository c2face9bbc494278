namespace Game.Core;

/// <summary>The one roster of officers whose bonuses count for all of a player's ships.</summary>
public sealed class Crew : ICallbacks
{
    public enum CanUpgradeResult
    {
        Ok = 0,

        /// <summary>A lower-ranked member of the perk has to leave the cycle first.</summary>
        NeedRank = 1,

        NeedVIPLevelFor2Upgrades = 2,
        NeedVIPLevelFor3Upgrades = 3,
        MaxUpgrades = 4,

        /// <summary>A higher-ranked member of the perk is still a cycle behind.</summary>
        NeedMaxCycleLevel = 5,

        MaxLevel = 6,
    }

    [Member(1), Key("members")] public List<CrewMember> Members { get; set; } = [];

    /// <summary>The members' bonuses together, as of the last <see cref="UpdateCrewBuff"/>.</summary>
    public PlayerBuff? CrewBuff { get; private set; }

    public float GetPower()
    {
        float bonus = GetTotalBonus();
        return bonus == 0 ? 0 : UnitDataBase.MaxPower * bonus * CrewStorage.Const.PowerCoeff;
    }

    public float GetTotalBonus() => Members.Count == 0 ? 0 : HeroPower.Sum(Members, member => member.GetBonus());

    public float GetTotalBonusPercent() => GetTotalBonus() * 100;

    public int GetTotalLevel() => Members.Sum(member => member.Level);

    public int GetTotalPerkLevel(CrewMemberPerk perk) => GetMembersWithPerk(perk).Sum(member => member.Level);

    public float GetTotalPerkBonus(CrewMemberPerk perk) => GetMembersWithPerk(perk).Sum(member => member.GetBonus());

    public float GetTotalPerkBonusPercent(CrewMemberPerk perk) => GetTotalPerkBonus(perk) * 100;

    public float GetMaxPerkPercent(CrewMemberPerk perk) => GetMembersWithPerk(perk).Sum(member => member.Data!.GetMaxBonusPercent());

    // A loop makes no objects, and a running countdown asks in every frame.
    public CrewMember? GetMemberWithId(int memberId)
    {
        foreach (CrewMember member in Members)
        {
            if (member.Id == memberId)
                return member;
        }

        return null;
    }

    public List<CrewMember> GetMembersWithPerk(CrewMemberPerk perk) => Members.FindAll(member => member.Data?.Perk == perk);

    public CanUpgradeResult CanUpgradeMember(CrewMember member)
    {
        if (member.IsMaxLevel || member.Data is not { } data)
            return CanUpgradeResult.MaxLevel;

        CrewStorage.Constants rules = CrewStorage.Const;
        IEnumerable<(int, int)> peers = GetMembersWithPerk(data.Perk).Select(peer => (peer.Data!.Rank, peer.Level));
        CanUpgradeResult turn = CrewRules.CheckTurn((data.Rank, member.Level), peers, rules.LevelsPerCycle);
        if (turn != CanUpgradeResult.Ok)
            return turn;

        int running = Members.Count(other => other.IsUpgrading);
        return CrewRules.CheckRoom(running, PlayerData.Current.VIPLevel, rules.TwoUpgradesVipLevel, rules.ThreeUpgradesVipLevel);
    }

    public void UpdateCrewBuff()
    {
        var buff = new PlayerBuff();
        foreach (CrewMember member in Members)
            member.AddTo(buff);
        CrewBuff = buff;
    }

    /// <summary>Leaves exactly one member per design record: the old ones in their order, new ones after them.</summary>
    public void ValidateMembers()
    {
        if (!DesignTables.CanJudge(CrewStorage.Instance, "crew members"))
            return;

        Members.RemoveAll(member => member?.Data == null);
        foreach (CrewMemberData data in CrewStorage.Instance.Items.Where(data => GetMemberWithId(data.Id) == null))
            Members.Add(new CrewMember { Id = data.Id });
        UpdateCrewBuff();
    }

    void ICallbacks.AfterDeserialize() => ValidateMembers();
}
