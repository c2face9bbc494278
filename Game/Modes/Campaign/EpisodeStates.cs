// Shell: its members.
namespace Game.Modes;

public class EpisodeStates;
