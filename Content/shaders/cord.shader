// A lane of light seen from afar, on a line that runs along it: two threads wind round each other in their own haze.
name Scene/Cord
queue 2990
blend premultiplied
cull none
depth test
property _Mist space/mist
property _Turns 1

varying vec2 v_Place; // along in turns of the threads, across from -1 to 1
varying vec3 v_Color;

#vertex
uniform float _Turns; // in one repeat; a closed line takes a multiple of four, and no tile

void main()
{
    v_Place = vec2(a_Uv.x * _Turns, a_Uv.y * 2.0 - 1.0);
    v_Color = a_Color.rgb;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _Mist;

// Much like a sine, and cheaper.
float wave(float turns)
{
    float part = fract(turns) * 2.0 - 1.0;
    return 4.0 * part * (abs(part) - 1.0);
}

// A thread at the sine and cosine of its phase: it is brighter where it passes in front.
float thread(float side, float front, float reach)
{
    float away = (v_Place.y - reach * side) * 4.2;
    float near = max(1.0 - away * away, 0.0);
    return near * near * (0.6 + 0.4 * front);
}

void main()
{
    // Where the haze thickens, the threads are drawn together.
    float mist = textureLod(_Mist, vec2(v_Place.x * 0.25, v_Place.y * 0.07), 0.0).g;
    float inward = 1.0 - v_Place.y * v_Place.y;
    float haze = inward * inward * inward;
    float reach = 0.52 - 0.44 * mist;
    float side = wave(v_Place.x), front = wave(v_Place.x + 0.25);
    float threads = thread(side, front, reach) + thread(front, -side, reach);
    float light = haze * (0.1 + haze * mist * 0.7) + threads * (0.3 + 0.7 * mist);
    o_Color = vec4(v_Color * light + light * light * dot(v_Color, vec3(0.16)), 0.0);
}
