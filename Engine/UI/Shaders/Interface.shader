name Unlit/Transparent Colored Saturated Additive
queue 3000
blend premultiplied
cull none
depth none
property _Color 1 1 1 1
property _Additive 0
property _useColorForAlpha 0
property _Tiles 1 1 0 0
property _TileFrame 0
property _UShift 0

// Everything flat in the interface. The second coordinate holds the saturation, and the texture's level or -1 for a glyph.
uniform sampler2D _MainTex;
uniform sampler2D _GlyphTex;
uniform vec4 _Color;
uniform float _Additive;
uniform float _useColorForAlpha;
uniform vec4 _Tiles;
uniform float _TileFrame;
uniform float _UShift;
uniform float e_Premultiplied;
uniform vec4 e_Clip;
uniform vec4 e_ClipFade;
uniform vec4 e_ClipBand;
varying vec4 v_Color;
varying vec4 v_Uvs;
varying vec4 v_Inside;
varying vec2 v_Corners; // how far inside the two cut corners

// What has lost its colour turns to slate, and its darkest parts to the slate of a plate: black or a neutral grey look like a hole there.
const vec3 SLATE = vec3(0.85, 1.02, 1.28);
const vec3 SLATE_GROUND = vec3(0.05, 0.08, 0.15);

#vertex
void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    gl_Position = e_ViewProjection * world;
    v_Color = a_Color * _Color;
    v_Inside = vec4(world.xy - e_Clip.xy, e_Clip.zw - world.xy) / max(e_ClipFade, 0.01);
    v_Corners = vec2(world.x - world.y - e_ClipBand.x, e_ClipBand.y - world.x + world.y);

    // A flip book: frames count from the top left of a sheet of tiles.
    float frame = mod(floor(_TileFrame), _Tiles.x * _Tiles.y);
    vec2 tile = vec2(mod(frame, _Tiles.x), _Tiles.y - 1.0 - floor(frame / _Tiles.x));
    v_Uvs = vec4((a_Uv + tile) / _Tiles.xy + vec2(_UShift, 0.0), a_Uv2);
}

#fragment
void main()
{
    vec4 texel;
    if (v_Uvs.w < -0.5)
    {
        texel = textureLod(_GlyphTex, v_Uvs.xy, 0.0).aaaa;
    }
    else
    {
        texel = textureLod(_MainTex, v_Uvs.xy, v_Uvs.w);
        texel.rgb *= max(texel.a, e_Premultiplied);
    }
    texel.a = mix(texel.a, max(texel.r, max(texel.g, texel.b)), _useColorForAlpha);

    vec2 inside = clamp(min(v_Inside.xy, v_Inside.zw), 0.0, 1.0);
    vec2 corners = clamp(v_Corners / max(fwidth(v_Corners), 0.0001) + 0.5, 0.0, 1.0);
    vec4 color = texel * vec4(v_Color.rgb, 1.0 - _Additive) * (v_Color.a * inside.x * inside.y * corners.x * corners.y);
    vec3 slate = dot(color.rgb, vec3(0.299, 0.587, 0.114)) * SLATE + SLATE_GROUND * color.a;
    o_Color = vec4(mix(slate, color.rgb, v_Uvs.z), color.a);
}
