// Shell: its base class, members and kinds.
namespace Game.Data;

/// <summary>A message in the player's mail.</summary>
public class MailDataBase;
