/*
 * Lists the four ways to draw a sprite; Simple is zero.
 */
namespace Engine;

public enum SpriteKind { Simple, Sliced, Tiled, Filled }
