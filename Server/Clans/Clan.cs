namespace Server;

/// <summary>A clan as it stands. It never changes: <see cref="Clans"/> makes a new one.</summary>
public sealed record Clan(int Id, string Name, string Message, ClanType Type, int CreatorId, IReadOnlyList<ClanMate> Members)
{
    public ClanMate Leader => Members.First(mate => mate.Role == ClanMemberRole.Leader);
    public bool HasRealMember => Members.Any(mate => !Population.IsSimulated(mate.ClientId));

    public ClanMate? Find(int clientId) => Members.FirstOrDefault(mate => mate.ClientId == clientId);

    /// <summary>What profiles, chat and boards need of it.</summary>
    public T Fill<T>(T description) where T : ClanDescriptionBase
    {
        description.ClanId = Id;
        description.Name = Name;
        description.Message = Message;
        description.ClanType = Type;
        description.CreatorId = CreatorId;
        description.CachedMemberCount = Members.Count;
        description.MembersIds = [.. Members.Select(mate => mate.ClientId)];
        return description;
    }
}

/// <summary>A member of a clan.</summary>
/// <param name="Joined">In Unix seconds.</param>
public sealed record ClanMate(int ClientId, ClanMemberRole Role, int Joined);
