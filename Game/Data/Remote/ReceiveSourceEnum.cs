namespace Game.Data;

/// <summary>Who sent a gift.</summary>
public enum ReceiveSourceEnum { FromClanMember = 0, FromFriend = 1 }
