/*
 * Names the directions, straight or round, of a fill.
 */
namespace Engine;

public enum FillKind { Horizontal, Vertical, Radial90, Radial180, Radial360 }
