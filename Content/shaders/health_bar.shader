// The bars over a ship, cut from one quad that leans forward: shield over health, or with CHARGE the charge alone.
name Scene/HealthBar
queue 3500
blend alpha
cull none
depth none
property _Color 1 1 1 1
property _ShieldColor 0.3 0.62 1 1
property _Size 152 22 0 0
property _Health 1
property _Loss 0
property _Shield 1
property _Charge 0

varying vec2 v_Uv;

#vertex
void main()
{
    v_Uv = a_Uv;
    gl_Position = e_ViewProjection * e_World * vec4(a_Position, 1.0);
}

#fragment
uniform vec4 _Color, _ShieldColor, _Size;
uniform float _Health, _Loss, _Shield, _Charge;

const vec4 TRACK = vec4(0.016, 0.024, 0.055, 0.88);
const float EDGE = 1.5;

// How much of a pixel lies within a distance, so that edges are smooth at any size.
float Within(float distance)
{
    return clamp(distance / fwidth(v_Uv.x * _Size.x) + 0.5, 0.0, 1.0);
}

vec4 Bar(float bottom, float top, float value, float loss, vec3 colour)
{
    vec2 p = v_Uv * _Size.xy;
    float x = p.x - p.y * 0.25, width = _Size.x - _Size.y * 0.25;
    float inside = min(min(x, width - x), min(p.y - bottom, top - p.y));
    float along = x - EDGE, room = width - 2.0 * EDGE, filling = Within(inside - EDGE);
    vec3 lit = mix(colour * 0.8, mix(colour, vec3(1.0), 0.3), (p.y - bottom) / (top - bottom));
    vec4 bar = mix(TRACK, vec4(1.0), filling * Within(loss * room - along) * step(0.001, loss));
    bar = mix(bar, vec4(lit, 1.0), filling * Within(value * room - along) * step(0.001, value));
    return vec4(bar.rgb, bar.a * Within(inside));
}

void main()
{
#if defined(CHARGE)
    o_Color = Bar(0.0, _Size.y, _Charge, 0.0, _Charge < 1.0 ? _Color.rgb : mix(_Color.rgb, vec3(1.0), 0.35 + 0.35 * sin(e_Time * 6.0)));
#else
    float parting = _Size.y * 0.62;
    o_Color = Bar(0.0, parting, _Health, _Loss, _Color.rgb);
#ifndef NO_SHIELD
    vec4 shield = Bar(parting - 1.0, _Size.y, _Shield, 0.0, _ShieldColor.rgb);
    o_Color = o_Color.a >= shield.a ? o_Color : shield;
#endif
#endif
    o_Color.a *= _Color.a;
}
