// Shell: the login and what it brings are still to come.
namespace Game.Net;

public sealed class LogicSession;
