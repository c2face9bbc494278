// Shell: its fields are still to come.
namespace Game.Data;

public sealed class RankColorContainer;
