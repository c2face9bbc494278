// A premultiplied picture of something huge, deep below a star map, with mist drifting before it. Draw it on a quad that faces the camera.
name Scene/Distant
queue 1200
blend premultiplied
cull none
depth none
property _Mist space/mist
property _Tint 1 1 1 1
property _Veil 0.02 0.05 0.10 0.6

varying vec2 v_Uv;
varying vec3 v_Place;

#vertex
void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    v_Uv = a_Uv;
    v_Place = world.xyz;
    gl_Position = e_ViewProjection * world;
}

#fragment
uniform sampler2D _MainTex, _Mist;
uniform vec4 _Tint, _Veil;

void main()
{
    vec4 seen = textureLod(_MainTex, v_Uv, 0.0);
    vec3 ray = v_Place - e_Camera;
    vec2 sheet = e_Camera.xz + ray.xz * ((e_Camera.y + 110.0) / max(-ray.y, 0.05));
    vec3 mist = textureLod(_Mist, sheet / 540.0 + 0.63, 0.0).rgb;
    float cover = clamp(_Veil.a * (0.35 + mist.r * 0.9 + mist.g * 0.25), 0.0, 1.0);
    o_Color = vec4(mix(seen.rgb * _Tint.rgb, _Veil.rgb * (0.6 + mist.r) * seen.a, cover), seen.a);
}
