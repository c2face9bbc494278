// Shell: the members are still to come.
namespace Engine;

public struct GpuDesc { }
