// Shell: the members are still to come.
namespace Engine;

public enum Key { None = 0, Escape = 27, Mouse0, Mouse1, Mouse2 }
