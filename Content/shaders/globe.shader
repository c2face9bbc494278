// A planet that ships fly round, on a sphere: day and night, the lamps of its towns, and air round its edge.
name Scene/Globe
property _Ground globe_haven
property _Air 0.25 0.6 0.95 1
property _Spin 0.02
property _GlobalLightDir 0.22 0.6 -0.72 0

varying vec3 v_Position;
varying vec3 v_Normal;
varying vec3 v_Ground;

#vertex
uniform float _Spin;

void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    float turn = e_Time * _Spin;
    v_Position = world.xyz;
    v_Normal = mat3(e_World) * a_Normal;

    // It turns about an axis that leans towards the eye, or all that moves would run straight across.
    vec3 axis = a_Position;
    v_Ground = vec3(cos(turn) * axis.x + sin(turn) * axis.z, axis.y, cos(turn) * axis.z - sin(turn) * axis.x);
    gl_Position = e_ViewProjection * world;
}

#fragment
uniform samplerCube _Ground;
uniform vec4 _Air;
uniform vec3 _GlobalLightDir;

void main()
{
    vec3 normal = normalize(v_Normal);
    vec4 ground = texture(_Ground, v_Ground);
    float sun = dot(normal, normalize(_GlobalLightDir));
    float edge = 1.0 - max(dot(normal, normalize(e_Camera - v_Position)), 0.0);
    float day = smoothstep(-0.18, 0.75, sun);
    vec3 light = mix(vec3(1.0, 0.42, 0.2), vec3(1.08, 1.02, 0.94), smoothstep(-0.1, 0.35, sun)) * day;

    float lamps = (1.0 - ground.a) / 0.75 * (1.0 - smoothstep(0.0, 0.14, day));
    vec3 color = ground.rgb * (light + _Air.rgb * 0.06);
    color += _Air.rgb * (edge * edge * (0.12 + day * 0.95));
    color += vec3(1.3, 0.8, 0.36) * lamps;
    o_Color = vec4(color, 1.0);
}
