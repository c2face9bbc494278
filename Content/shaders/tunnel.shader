// What a ship sees that flies faster than the eye: streaks along the inside of a cylinder. The alpha of the colour fades it.
name Scene/Tunnel
queue 2720
blend premultiplied
cull none
depth test
property _Mist space/mist
property _Color 0.55 0.85 1 1

varying vec3 v_Place;

#vertex
void main()
{
    v_Place = a_Position;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _Mist;
uniform vec4 _Color;

float chance(float lane)
{
    return fract(sin(lane * 127.1) * 43758.5453);
}

// Threads of light round the tunnel, each with a pace and a length of its own.
float streaks(float turn, float along, float lanes, float pace)
{
    float lane = floor(turn * lanes), across = abs(fract(turn * lanes) - 0.5) * 2.0;
    float own = chance(lane), way = fract(along * (0.7 + own) + e_Time * pace * (0.6 + own) + own * 7.0);
    return smoothstep(0.72, 1.0, way) * (1.0 - smoothstep(0.1, 0.9, across)) * step(0.45, chance(lane + 31.0));
}

void main()
{
    float turn = atan(v_Place.y, v_Place.x) / 6.2831853 + 0.5, along = v_Place.z + 0.5;
    vec3 mist = texture(_Mist, vec2(turn * 3.0, along * 0.7 + e_Time * 0.9)).rgb;
    float light = streaks(turn, along, 90.0, 1.6) + streaks(turn, along, 160.0, 2.3) * 0.7 + mist.g * mist.g * 0.35;
    float ends = smoothstep(0.0, 0.25, along) * (1.0 - smoothstep(0.6, 1.0, along));
    o_Color = vec4(_Color.rgb * light * (0.8 + light) * ends, 0.25 * ends * mist.r) * _Color.a;
}
