// Shell: the members are still to come.
namespace Engine;

public class Picture32 { }
