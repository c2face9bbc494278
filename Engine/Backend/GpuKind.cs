// Shell: the members are still to come.
namespace Engine;

public enum GpuKind { }
