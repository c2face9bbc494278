/*
 * Chooses world or own axes for Transform's Translate and Rotate.
 */
namespace Engine;

public enum Space { World, Local }
