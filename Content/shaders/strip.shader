// Light that runs along a flat strip, from its start to its end: links and lasting rays. The strip's u goes along it.
name Scene/Strip
queue 3000
blend premultiplied
cull none
depth test
property _Color 1 1 1 1
property _Tile 3
property _Speed 2
property _Heat 1
property _Beads 0

varying vec2 v_Uv;
varying vec3 v_Place;

#vertex
void main()
{
    v_Uv = a_Uv;
    v_Place = a_Position;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform float _Tile;  // repeats of the texture over the whole strip
uniform float _Speed; // repeats a second; below 0 it runs back to the start
uniform float _Heat, _Beads;

void main()
{
    float run = v_Uv.x * _Tile - e_Time * _Speed;
    float across = v_Uv.y * 2.0 - 1.0;
    float bead = pow(max(0.5 + 0.5 * sin(run * 6.2832), 0.0), 10.0) * _Beads;
    float dense = texture(_MainTex, vec2(run, v_Uv.y)).a * 0.7 + exp(-across * across * mix(90.0, 9.0, bead)) * (0.45 + bead * 0.6);
    float ends = smoothstep(0.0, 0.04, v_Uv.x) * (1.0 - smoothstep(0.96, 1.0, v_Uv.x));
    o_Color = vec4((_Color.rgb * dense + dense * dense * dense * _Heat * 0.3) * ends * _Color.a, 0.0);
}
