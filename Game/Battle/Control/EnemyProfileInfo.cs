namespace Game.Battle;

/// <summary>Who the opponent of a battle was, for its result.</summary>
public abstract class EnemyProfileInfo;

/// <summary>The drawn identity of a fleet that no player leads.</summary>
public sealed class PveEnemyProfileInfo : EnemyProfileInfo
{
    public string Name { get; } = Names.GetRandomName();
    public AvatarData? Avatar { get; } = Avatars.GetDefaultAvatar();
    public FrameData? Frame { get; } = Frames.GetDefaultFrame();
}

/// <summary>Another player.</summary>
public sealed class PvpEnemyProfileInfo(PlayerInfo playerInfo) : EnemyProfileInfo
{
    public PvpEnemyProfileInfo(PlayerProfileInfo profile) : this(new PlayerInfo
    {
        ClientId = profile.ClientId,
        Name = profile.Name,
        AvatarData = profile.AvatarData,
        FrameData = profile.FrameData,
        Level = profile.Level,
        VipLevel = profile.VipLevel,
        NamePrefix = profile.NamePrefix,
        TitleId = profile.TitleId,
    })
    {
    }

    public PlayerInfo PlayerInfo { get; set; } = playerInfo;
}
