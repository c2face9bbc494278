namespace Server;

/// <summary>A line as it was said. Who says it is known from his account, not from what his game sends.</summary>
public sealed record ChatLine(int SenderId, string SenderName, int SenderTitleId, string SenderPrefix, string Text, int TimeStamp);
