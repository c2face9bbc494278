// A portal's surface, on a quad: light drawn into a whirl.
name Scene/Portal
queue 2710
blend premultiplied
cull none
depth test
property _Mist space/mist
property _Color 0.25 0.75 1 1

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = a_Position.xy * 2.0;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _Mist;
uniform vec4 _Color;

// Where a turn ends and the next begins, the place jumps by whole pictures. That is no reason to blur it there.
vec3 mist(vec2 place)
{
    vec2 right = dFdx(place), up = dFdy(place);
    return textureGrad(_Mist, place, right - round(right), up - round(up)).rgb;
}

void main()
{
    float away = length(v_Place);
    float turn = atan(v_Place.y, v_Place.x) / 6.2831853;
    float depth = log(max(away, 0.02));
    vec3 arms = mist(vec2(turn * 2.0 + depth * 0.45 - e_Time * 0.05, depth * 0.5 + e_Time * 0.16));
    vec3 threads = mist(vec2(turn * 3.0 - depth * 0.7 + e_Time * 0.03, depth * 0.35 + e_Time * 0.24));
    float light = arms.g * 0.8 + threads.g * threads.g * 1.2 + arms.r * 0.35;
    light = light * smoothstep(0.0, 0.35, away) + exp(-away * 9.0) * 1.6;
    float edge = 1.0 - smoothstep(0.82, 1.0, away);
    o_Color = vec4(_Color.rgb * light * (0.75 + light) * edge, (0.85 - 0.5 * light) * edge) * _Color.a;
}
