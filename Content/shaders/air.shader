// The shine of a planet's air beyond its edge, on a quad that faces the camera and is 1.4 times as wide as the planet.
name Scene/Air
queue 2600
blend add
cull none
depth test
property _Air 0.25 0.6 0.95 1
property _GlobalLightDir 0.22 0.6 -0.72 0

varying vec2 v_Place;
varying vec2 v_Sun;

#vertex
uniform vec3 _GlobalLightDir;

void main()
{
    v_Place = a_Position.xy * 2.8;
    v_Sun = vec2(dot(normalize(e_World[0].xyz), _GlobalLightDir), dot(normalize(e_World[1].xyz), _GlobalLightDir));
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Air;

void main()
{
    float away = length(v_Place);
    float lit = 0.12 + smoothstep(-0.5, 0.8, dot(v_Place / max(away, 0.001), v_Sun));
    float shine = exp(-abs(away - 0.985) * 13.0) + 0.18 * exp(-abs(away - 1.0) * 4.0);
    o_Color = vec4(_Air.rgb * (shine * lit * 0.7 * (1.0 - smoothstep(1.15, 1.4, away))), 0.0);
}
