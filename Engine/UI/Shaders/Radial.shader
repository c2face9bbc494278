name Unlit/Transparent Colored Radial
queue 3000
blend premultiplied
cull none
depth none
property _scaleX 1
property _scaleY 1
property _centerX 0.5
property _centerY 0.5
property _radius 0.5

// A round cut from a texture. The scales are its size in pixels; centre and radius count in those, from the top left.
uniform sampler2D _MainTex;
uniform float _scaleX, _scaleY, _centerX, _centerY, _radius;
uniform float e_Premultiplied;
uniform vec4 e_Clip, e_ClipFade;
varying vec4 v_Color;
varying vec3 v_UvSaturation;
varying vec4 v_Inside;

// What has lost its colour turns to slate, and its darkest parts to the slate of a plate: black or a neutral grey look like a hole there.
const vec3 SLATE = vec3(0.85, 1.02, 1.28);
const vec3 SLATE_GROUND = vec3(0.05, 0.08, 0.15);

#vertex
void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    gl_Position = e_ViewProjection * world;
    v_Color = a_Color;
    v_UvSaturation = vec3(a_Uv, a_Uv2.x);
    v_Inside = vec4(world.xy - e_Clip.xy, e_Clip.zw - world.xy) / max(e_ClipFade, 0.01);
}

#fragment
void main()
{
    vec2 uv = v_UvSaturation.xy, inside = clamp(min(v_Inside.xy, v_Inside.zw), 0.0, 1.0);
    float away = distance(vec2(uv.x * _scaleX, (1.0 - uv.y) * _scaleY), vec2(_centerX, _centerY));
    vec4 texel = texture(_MainTex, uv);
    vec3 color = texel.rgb * max(texel.a, e_Premultiplied) * v_Color.rgb;
    vec3 slate = dot(color, vec3(0.299, 0.587, 0.114)) * SLATE + SLATE_GROUND * texel.a;
    color = mix(slate, color, v_UvSaturation.z);
    o_Color = vec4(color, texel.a) * v_Color.a * inside.x * inside.y * clamp((_radius - away) / max(fwidth(away), 0.0001), 0.0, 1.0);
}
