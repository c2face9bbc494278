// Shell: its members.
namespace Game.Core;

public class PostponedTimerRequest;
