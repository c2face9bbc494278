namespace Engine;

/// <summary>What a bundle entry holds, and so which <see cref="AssetReader"/> reads it. Stored as a number.</summary>
public enum AssetKind : byte { Template, Scene, Data, Texture, Sound, Clip, Text, Shader, Controller, Mesh, Font, Material, Atlas, Cube }
