/*
 * Tells two picture formats apart, PNG and JPEG.
 */
namespace Engine;

public enum ImageKind { Png, Jpeg }
