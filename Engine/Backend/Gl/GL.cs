/*
 * Holds OpenGL's functions as typed pointers, with the constants they take. When the pointers are
 * first needed, the static initializers load the window library, and Find copies the address for
 * each field out of a variable that the library exports. Other classes, such as GlBuffer, call
 * through the fields directly, while New and Free adapt the array-based Gen and Delete calls to a
 * single object. The addresses are copied once and kept, so the window must have filled those
 * variables before. The calls also need its OpenGL context to be current on the calling thread.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The OpenGL 3.3 calls we use. The window library exports the addresses it loaded, so nothing else need be linked; its own
/// wrappers lack multisampled targets and 32-bit indices. Touch this class only after the window has opened.
/// </summary>
internal static unsafe class GL
{
    /// <summary>
    /// GlBuffer fills index buffers through ARRAY_BUFFER as well: a binding to ELEMENT_ARRAY_BUFFER
    /// is stored in the bound vertex array and would change it.
    /// </summary>
    public const uint ARRAY_BUFFER = 0x8892, ELEMENT_ARRAY_BUFFER = 0x8893, STATIC_DRAW = 0x88E4, STREAM_DRAW = 0x88E0;
    public const uint UNSIGNED_BYTE = 0x1401, UNSIGNED_INT = 0x1405, FLOAT = 0x1406, TRIANGLES = 4, CW = 0x900;
    /// <summary>
    /// The six cube faces have consecutive numbers from CUBE_FIRST_FACE, in the order +X, -X, +Y,
    /// -Y, +Z, -Z, so face 3 (-Y) is 0x8518. Texture units count up from TEXTURE0 in the same way.
    /// RGBA describes the pixels handed over, RGBA8 the storage on the card.
    /// </summary>
    public const uint TEXTURE_2D = 0xDE1, TEXTURE_CUBE_MAP = 0x8513, CUBE_FIRST_FACE = 0x8515, TEXTURE0 = 0x84C0,
        RGBA = 0x1908, RGBA8 = 0x8058;
    public const uint MAG_FILTER = 0x2800, MIN_FILTER = 0x2801, WRAP_S = 0x2802, WRAP_T = 0x2803, REPEAT = 0x2901, CLAMP_TO_EDGE = 0x812F;
    /// <summary>
    /// LINEAR_MIPMAP_NEAREST blends texels within the one closest mipmap level. The mipmap filter
    /// is valid only for MIN_FILTER.
    /// </summary>
    public const uint NEAREST = 0x2600, LINEAR = 0x2601, LINEAR_MIPMAP_NEAREST = 0x2701, CUBE_MAP_SEAMLESS = 0x884F;
    /// <summary>
    /// Binding to FRAMEBUFFER sets both the read and the draw target; the other two set one each,
    /// as a blit between two framebuffers needs.
    /// </summary>
    public const uint FRAMEBUFFER = 0x8D40, READ_FRAMEBUFFER = 0x8CA8, DRAW_FRAMEBUFFER = 0x8CA9, RENDERBUFFER = 0x8D41;
    public const uint COLOR_ATTACHMENT = 0x8CE0, DEPTH_ATTACHMENT = 0x8D00, DEPTH24 = 0x81A6, FRAMEBUFFER_COMPLETE = 0x8CD5,
        MAX_SAMPLES = 0x8D57;
    /// <summary>
    /// The two BIT values are flags that can be joined for Clear and BlitFramebuffer; the other
    /// four are switches for Enable and Disable.
    /// </summary>
    public const uint COLOR_BIT = 0x4000, DEPTH_BIT = 0x100, BLEND = 0xBE2, CULL_FACE = 0xB44, DEPTH_TEST = 0xB71, SCISSOR_TEST = 0xC11;
    public const uint FRONT = 0x404, BACK = 0x405, LEQUAL = 0x203, RENDERER = 0x1F01;
    /// <summary>
    /// Factors for blending. With ONE for the source and ONE_MINUS_SRC_ALPHA for the target, a
    /// colour of 0.2 with alpha 0.25 over 0.8 gives 0.2 + 0.8 × 0.75 = 0.8.
    /// </summary>
    public const uint ZERO = 0, ONE = 1, SRC_ALPHA = 0x302, ONE_MINUS_SRC_ALPHA = 0x303, DST_COLOR = 0x306;
    public const uint VERTEX_SHADER = 0x8B31, FRAGMENT_SHADER = 0x8B30, COMPILE_STATUS = 0x8B81, LINK_STATUS = 0x8B82;

    /// <summary>
    /// Must stay above the pointers: static initializers run in textual order, and each Find below
    /// needs this handle. Resolving the name as the wrapper's assembly does is meant to reach the
    /// copy already loaded, whose variables the window has filled.
    /// </summary>
    private static readonly nint s_library = NativeLibrary.Load("raylib", typeof(Raylib_cs.Raylib).Assembly, null);

    /// <summary>
    /// Each field's name is also part of the export's name, through nameof: Enable becomes
    /// "glad_glEnable". Renaming a field therefore breaks its lookup. The signatures are casts that
    /// nothing checks, so a wrong parameter list shows up only when the call is made.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> Enable = (delegate* unmanaged<uint, void>)Find(nameof(Enable));
    public static readonly delegate* unmanaged<uint, void> Disable = (delegate* unmanaged<uint, void>)Find(nameof(Disable));
    public static readonly delegate* unmanaged<void> Flush = (delegate* unmanaged<void>)Find(nameof(Flush));
    /// <summary>
    /// Returns the address of zero-terminated text that belongs to the driver and must not be
    /// freed.
    /// </summary>
    public static readonly delegate* unmanaged<uint, nint> GetString = (delegate* unmanaged<uint, nint>)Find(nameof(GetString));
    public static readonly delegate* unmanaged<uint, int*, void> GetIntegerv =
        (delegate* unmanaged<uint, int*, void>)Find(nameof(GetIntegerv));
    /// <summary>
    /// Takes x, y, width and height in pixels, with y counted from the bottom edge, as do Scissor
    /// and ReadPixels.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, void> Viewport =
        (delegate* unmanaged<int, int, int, int, void>)Find(nameof(Viewport));
    public static readonly delegate* unmanaged<int, int, int, int, void> Scissor =
        (delegate* unmanaged<int, int, int, int, void>)Find(nameof(Scissor));
    public static readonly delegate* unmanaged<float, float, float, float, void> ClearColor =
        (delegate* unmanaged<float, float, float, float, void>)Find(nameof(ClearColor));
    /// <summary>
    /// Obeys the scissor rectangle while SCISSOR_TEST is on, and the depth mask: with DepthMask(0),
    /// the depth stays uncleared.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> Clear = (delegate* unmanaged<uint, void>)Find(nameof(Clear));
    /// <summary>
    /// Source and target factor for the colour, then the same pair for alpha.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, uint, uint, void> BlendFuncSeparate =
        (delegate* unmanaged<uint, uint, uint, uint, void>)Find(nameof(BlendFuncSeparate));
    public static readonly delegate* unmanaged<uint, void> CullFace = (delegate* unmanaged<uint, void>)Find(nameof(CullFace));
    public static readonly delegate* unmanaged<uint, void> FrontFace = (delegate* unmanaged<uint, void>)Find(nameof(FrontFace));
    public static readonly delegate* unmanaged<uint, void> DepthFunc = (delegate* unmanaged<uint, void>)Find(nameof(DepthFunc));
    /// <summary>
    /// OpenGL's booleans are one byte here, 0 or 1. Depth is written only while DEPTH_TEST is
    /// enabled, whatever the mask says.
    /// </summary>
    public static readonly delegate* unmanaged<byte, void> DepthMask = (delegate* unmanaged<byte, void>)Find(nameof(DepthMask));
    /// <summary>
    /// The last argument is an offset in bytes into the vertex array's index buffer, not an index:
    /// with UNSIGNED_INT, starting at index 6 means 24.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, uint, nint, void> DrawElements =
        (delegate* unmanaged<uint, int, uint, nint, void>)Find(nameof(DrawElements));
    /// <summary>
    /// Rows arrive from the bottom up. A multisampled framebuffer can't be read directly and has to
    /// be blitted to a plain one first.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels =
        (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)Find(nameof(ReadPixels));
    public static readonly delegate* unmanaged<int, uint*, void> GenBuffers =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(GenBuffers));
    public static readonly delegate* unmanaged<int, uint*, void> DeleteBuffers =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteBuffers));
    public static readonly delegate* unmanaged<uint, uint, void> BindBuffer =
        (delegate* unmanaged<uint, uint, void>)Find(nameof(BindBuffer));
    /// <summary>
    /// Replaces the buffer's whole storage, so the size, in bytes, may differ from the last one.
    /// </summary>
    public static readonly delegate* unmanaged<uint, nint, void*, uint, void> BufferData =
        (delegate* unmanaged<uint, nint, void*, uint, void>)Find(nameof(BufferData));
    public static readonly delegate* unmanaged<int, uint*, void> GenVertexArrays =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(GenVertexArrays));
    public static readonly delegate* unmanaged<int, uint*, void> DeleteVertexArrays =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteVertexArrays));
    public static readonly delegate* unmanaged<uint, void> BindVertexArray =
        (delegate* unmanaged<uint, void>)Find(nameof(BindVertexArray));
    public static readonly delegate* unmanaged<uint, void> EnableVertexAttribArray =
        (delegate* unmanaged<uint, void>)Find(nameof(EnableVertexAttribArray));
    /// <summary>
    /// Records the buffer bound to ARRAY_BUFFER at this moment in the bound vertex array, so both
    /// must be bound before. The byte asks for normalizing: GlBuffer sets it for colours, whose 255
    /// then reaches the shader as 1.0. Stride and offset are in bytes.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer =
        (delegate* unmanaged<uint, int, uint, byte, int, nint, void>)Find(nameof(VertexAttribPointer));
    public static readonly delegate* unmanaged<int, uint*, void> GenTextures =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(GenTextures));
    public static readonly delegate* unmanaged<int, uint*, void> DeleteTextures =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteTextures));
    /// <summary>
    /// Takes TEXTURE0 plus the unit, and decides which unit the following BindTexture calls change.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> ActiveTexture = (delegate* unmanaged<uint, void>)Find(nameof(ActiveTexture));
    public static readonly delegate* unmanaged<uint, uint, void> BindTexture =
        (delegate* unmanaged<uint, uint, void>)Find(nameof(BindTexture));
    public static readonly delegate* unmanaged<uint, uint, uint, void> TexParameteri =
        (delegate* unmanaged<uint, uint, uint, void>)Find(nameof(TexParameteri));
    /// <summary>
    /// Allocates a level; null data leaves its contents undefined. The sixth argument, the border,
    /// must be 0. TexSubImage2D takes x and y instead, and writes only into storage that already
    /// exists.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, uint, int, int, int, uint, uint, void*, void> TexImage2D =
        (delegate* unmanaged<uint, int, uint, int, int, int, uint, uint, void*, void>)Find(nameof(TexImage2D));
    public static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexSubImage2D =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find(nameof(TexSubImage2D));
    /// <summary>
    /// Computes the smaller levels from the base level, so it must follow the upload, and be
    /// repeated when the base changes.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> GenerateMipmap = (delegate* unmanaged<uint, void>)Find(nameof(GenerateMipmap));
    public static readonly delegate* unmanaged<int, uint*, void> GenFramebuffers =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(GenFramebuffers));
    public static readonly delegate* unmanaged<int, uint*, void> DeleteFramebuffers =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteFramebuffers));
    public static readonly delegate* unmanaged<uint, uint, void> BindFramebuffer =
        (delegate* unmanaged<uint, uint, void>)Find(nameof(BindFramebuffer));
    public static readonly delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D =
        (delegate* unmanaged<uint, uint, uint, uint, int, void>)Find(nameof(FramebufferTexture2D));
    public static readonly delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer =
        (delegate* unmanaged<uint, uint, uint, uint, void>)Find(nameof(FramebufferRenderbuffer));
    /// <summary>
    /// Gives FRAMEBUFFER_COMPLETE when the attachments fit together; drawing into an incomplete
    /// framebuffer fails.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint> CheckFramebufferStatus =
        (delegate* unmanaged<uint, uint>)Find(nameof(CheckFramebufferStatus));
    /// <summary>
    /// Takes the corners of the source and then of the target, not widths and heights. From a
    /// multisampled source both rectangles must have the same size, and copying depth requires
    /// NEAREST.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find(nameof(BlitFramebuffer));
    public static readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(GenRenderbuffers));
    public static readonly delegate* unmanaged<int, uint*, void> DeleteRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteRenderbuffers));
    public static readonly delegate* unmanaged<uint, uint, void> BindRenderbuffer =
        (delegate* unmanaged<uint, uint, void>)Find(nameof(BindRenderbuffer));
    /// <summary>
    /// The second argument is the sample count, limited by MAX_SAMPLES. Attachments of one
    /// framebuffer need matching counts.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, uint, int, int, void> RenderbufferStorageMultisample =
        (delegate* unmanaged<uint, int, uint, int, int, void>)Find(nameof(RenderbufferStorageMultisample));
    public static readonly delegate* unmanaged<uint, uint> CreateShader = (delegate* unmanaged<uint, uint>)Find(nameof(CreateShader));
    /// <summary>
    /// A shader still attached to a program is only marked, and goes when the program is deleted.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> DeleteShader = (delegate* unmanaged<uint, void>)Find(nameof(DeleteShader));
    /// <summary>
    /// Takes arrays of texts and of their lengths in bytes; without lengths, each text must end in
    /// a zero byte.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource =
        (delegate* unmanaged<uint, int, byte**, int*, void>)Find(nameof(ShaderSource));
    /// <summary>
    /// Returns nothing on failure: COMPILE_STATUS has to be asked for through GetShaderiv, and the
    /// reason read from the info log. LinkProgram works the same way, with LINK_STATUS and
    /// GetProgramiv.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> CompileShader = (delegate* unmanaged<uint, void>)Find(nameof(CompileShader));
    public static readonly delegate* unmanaged<uint, uint, int*, void> GetShaderiv =
        (delegate* unmanaged<uint, uint, int*, void>)Find(nameof(GetShaderiv));
    public static readonly delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog =
        (delegate* unmanaged<uint, int, int*, byte*, void>)Find(nameof(GetShaderInfoLog));
    public static readonly delegate* unmanaged<uint> CreateProgram = (delegate* unmanaged<uint>)Find(nameof(CreateProgram));
    public static readonly delegate* unmanaged<uint, void> DeleteProgram = (delegate* unmanaged<uint, void>)Find(nameof(DeleteProgram));
    public static readonly delegate* unmanaged<uint, uint, void> AttachShader =
        (delegate* unmanaged<uint, uint, void>)Find(nameof(AttachShader));
    public static readonly delegate* unmanaged<uint, void> LinkProgram = (delegate* unmanaged<uint, void>)Find(nameof(LinkProgram));
    public static readonly delegate* unmanaged<uint, uint, int*, void> GetProgramiv =
        (delegate* unmanaged<uint, uint, int*, void>)Find(nameof(GetProgramiv));
    public static readonly delegate* unmanaged<uint, int, int*, byte*, void> GetProgramInfoLog =
        (delegate* unmanaged<uint, int, int*, byte*, void>)Find(nameof(GetProgramInfoLog));
    public static readonly delegate* unmanaged<uint, void> UseProgram = (delegate* unmanaged<uint, void>)Find(nameof(UseProgram));
    /// <summary>
    /// Ask after linking, with a zero-terminated name. It gives -1 for a uniform that the linked
    /// program doesn't use, and the Uniform calls ignore that location.
    /// </summary>
    public static readonly delegate* unmanaged<uint, byte*, int> GetUniformLocation =
        (delegate* unmanaged<uint, byte*, int>)Find(nameof(GetUniformLocation));
    /// <summary>
    /// Sets a sampler to the number of a texture unit, 0 for TEXTURE0, not to a texture's name.
    /// Like the other Uniform calls, it acts on the program in use.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, void> Uniform1i = (delegate* unmanaged<int, int, void>)Find(nameof(Uniform1i));
    public static readonly delegate* unmanaged<int, int, float*, void> Uniform1fv =
        (delegate* unmanaged<int, int, float*, void>)Find(nameof(Uniform1fv));
    /// <summary>
    /// The second argument counts vectors, not floats: 6 floats are 3 here and 2 for Uniform3fv.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, float*, void> Uniform2fv =
        (delegate* unmanaged<int, int, float*, void>)Find(nameof(Uniform2fv));
    public static readonly delegate* unmanaged<int, int, float*, void> Uniform3fv =
        (delegate* unmanaged<int, int, float*, void>)Find(nameof(Uniform3fv));
    public static readonly delegate* unmanaged<int, int, float*, void> Uniform4fv =
        (delegate* unmanaged<int, int, float*, void>)Find(nameof(Uniform4fv));
    /// <summary>
    /// With 0 as the byte, the 16 floats are read column by column; 1 transposes them.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv =
        (delegate* unmanaged<int, int, byte, float*, void>)Find(nameof(UniformMatrix4fv));

    /// <summary>Makes one object with a call of the "Gen" family.</summary>
    public static uint New(delegate* unmanaged<int, uint*, void> generate)
    {
        uint name;
        generate(1, &name);
        return name;
    }

    /// <summary>Frees one object with a call of the "Delete" family; the name 0 is ignored.</summary>
    public static void Free(delegate* unmanaged<int, uint*, void> delete, uint name) => delete(1, &name);

    /// <summary>
    /// The export is a variable that holds the function's address, not the function itself, hence
    /// the extra read through the pointer. A name that isn't exported throws, which makes the whole
    /// class fail to initialize.
    /// </summary>
    private static nint Find(string name) => *(nint*)NativeLibrary.GetExport(s_library, "glad_gl" + name);
}
