/*
 * A choice of three update modes; Normal is zero, so unset fields hold it.
 */
namespace Engine;

public enum UpdateMode { Normal, Fixed, Unscaled }
