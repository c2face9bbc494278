// Rocks, ice and hulls far from a fight, on any hull's mesh: lit at its corners, and paler the deeper it stands.
name Scene/Scenery
property _Detail space/mist
property _Grain 0.06 0.5
property _Haze 0 0 0 0
property _Deepens 0.006
property _Foot 0
property _Through 0 0 0 0
property _Lamps 1
property _GlobalLightDir 0.22 0.6 -0.72 0
property _GlobalDirectionalColor 2 1.78 1.5 1
property _GlobalAmbientColor 0.07 0.12 0.22 1

varying vec2 v_Uv;
varying vec3 v_Color;
varying vec4 v_Haze;
varying float v_Rise;
varying vec3 v_Through;

#vertex
uniform vec3 _GlobalLightDir, _GlobalDirectionalColor, _GlobalAmbientColor;
uniform vec4 _Haze;     // the sky's colour, and how much of it lies before the object's middle
uniform float _Deepens; // how much more of it for each unit further away
uniform float _Foot;    // 1 lets it fade towards the foot of its y axis; it then needs a blend
uniform vec4 _Through;  // light that comes through ice, most where it is thin
uniform float _Lamps;
uniform vec2 _Grain;    // how often the picture of its ground repeats in a unit; how strong it is

void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    vec3 normal = normalize(mat3(e_World) * a_Normal);
    vec3 toEye = normalize(e_Camera - world.xyz);
    vec3 toKey = normalize(_GlobalLightDir);
    vec3 plain = a_Color.rgb * a_Color.rgb;
    float open = a_Color.a;
    float key = max(dot(normal, toKey) * 0.9 + 0.1, 0.0) * smoothstep(0.3, 0.75, open);
    float edge = 1.0 - abs(dot(normal, toEye));
    float shine = pow(max(dot(normal, normalize(toKey + toEye)), 0.0), 24.0) * a_Uv2.x;
    vec3 color = plain * (_GlobalAmbientColor * open * open + _GlobalDirectionalColor * key) + _GlobalDirectionalColor * (shine * 0.5);
    color /= 0.62 + 0.78 * max(color.r, max(color.g, color.b));

    float lamp = max(a_Uv2.y, 0.0) * _Lamps;
    v_Color = sqrt(mix(color, plain * 1.6, lamp));
    v_Rise = mix(1.0, smoothstep(-3.0, 7.0, a_Position.y), _Foot);
    v_Through = _Through.rgb * (_Through.a * (0.2 + edge * edge) * (0.3 + 0.7 * open) * v_Rise);
    float deeper = (distance(e_Camera, world.xyz) - distance(e_Camera, e_World[3].xyz)) * _Deepens;
    v_Haze = vec4(_Haze.rgb, clamp(_Haze.a + deeper, 0.0, 1.0) * (1.0 - 0.8 * lamp));
    v_Uv = vec2(dot(a_Position, vec3(0.8, 0.35, 0.48)), dot(a_Position, vec3(-0.35, 0.86, 0.36))) * _Grain.x;
    gl_Position = e_ViewProjection * world;
}

#fragment
uniform sampler2D _Detail;
uniform vec2 _Grain;

void main()
{
    vec3 ground = textureLod(_Detail, v_Uv, 1.0).rgb;
    vec3 color = v_Color * (1.0 + _Grain.y * (ground.r - 0.7 * ground.b)) + v_Through * (0.45 + 1.3 * ground.g);
    o_Color = vec4(mix(color, v_Haze.rgb, v_Haze.a), 1.0) * v_Rise;
}
