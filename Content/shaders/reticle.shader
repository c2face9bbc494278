// A crisp ring on a plane: cursors, and the zones of fields. Dashes, ticks and a cross tell its states apart without colour.
name Scene/Reticle
queue 2950
blend premultiplied
cull none
depth test
property _Color 1 1 1 1
property _Dashes 0
property _Ticks 0
property _Cross 0
property _Fill 0.12
property _Spin 0

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = a_Uv * 2.0 - 1.0;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color;
uniform float _Dashes, _Ticks, _Cross, _Fill, _Spin;

// 1 within some pixels of the line on which a distance is 0.
float stroke(float distance, float pixels)
{
    return 1.0 - smoothstep(pixels - 0.8, pixels + 0.8, abs(distance) / max(fwidth(distance), 1e-5));
}

void main()
{
    float radius = length(v_Place);
    float turn = atan(v_Place.y, v_Place.x) / 6.2832 + e_Time * _Spin;
    float dash = _Dashes > 0.0 ? step(0.35, fract(turn * _Dashes)) : 1.0;
    float ring = stroke(radius - 0.96, _Ticks > 0.0 ? 1.7 : 1.1) * dash;
    float wedge = abs(fract(turn * _Ticks) - 0.5) / max(_Ticks, 1.0) * 6.2832;
    float ticks = step(0.5, _Ticks) * smoothstep(0.0, 0.02, (radius - 0.7) * 0.6 - wedge) * step(radius, 0.92);
    float bars = _Cross * max(stroke(v_Place.x - v_Place.y, 1.6), stroke(v_Place.x + v_Place.y, 1.6)) * step(radius, 0.6);
    float inside = step(radius, 0.96) * _Fill * (0.35 + 1.6 * pow(radius, 6.0));
    float line = max(ring, max(ticks, bars));
    o_Color = vec4(_Color.rgb * (line + inside), line * 0.6) * _Color.a;
}
