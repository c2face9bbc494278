// Lightning that crawls over a copy of a hull, after an upgrade in the hangar.
name Scene/Arcs
queue 2900
blend premultiplied
depth test
property _Color 0.5 0.9 1 1
property _Swell 0.05

varying vec3 v_Place;

#vertex
uniform float _Swell;

void main()
{
    v_Place = a_Position;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position + a_Normal * _Swell, 1.0));
}

#fragment
uniform vec4 _Color;

float random(vec3 cell)
{
    return fract(sin(dot(cell, vec3(127.1, 311.7, 74.7))) * 43758.5453);
}

float cloud(vec3 p)
{
    vec3 cell = floor(p), f = fract(p);
    f *= f * (3.0 - 2.0 * f);
    vec2 o = vec2(0.0, 1.0);
    vec4 low = vec4(random(cell), random(cell + o.yxx), random(cell + o.xyx), random(cell + o.yyx));
    vec4 high = vec4(random(cell + o.xxy), random(cell + o.yxy), random(cell + o.xyy), random(cell + o.yyy));
    vec4 mid = mix(low, high, f.z);
    return mix(mix(mid.x, mid.y, f.x), mix(mid.z, mid.w, f.x), f.y);
}

// An arc is where two clouds are equally dense. It jumps to another place many times a second.
float arc(vec3 p, float beat)
{
    float off = cloud(p * 1.3 + beat * 7.3) + 0.35 * cloud(p * 5.0 - beat * 3.1) - 0.68;
    return clamp(0.012 / (abs(off) + 0.004) - 0.25, 0.0, 1.6);
}

void main()
{
    float beat = floor(e_Time * 16.0);
    float light = arc(v_Place, beat) + 0.6 * arc(v_Place.zxy + 4.0, beat + 0.5);
    o_Color = vec4((_Color.rgb * light + 0.5 * light * light * light) * _Color.a, 0.0);
}
