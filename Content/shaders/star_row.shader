// Three stars in a row, on a quad. Each value is twice the difficulty on which the star was won, and one more if it was.
name Scene/Star Row
queue 2950
blend premultiplied
cull none
depth none
property _Uv1 0
property _Uv2 0
property _Uv3 0

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = (a_Uv - 0.5) * vec2(6.0, 2.0);
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform float _Uv1, _Uv2, _Uv3;

// Below 0 inside a star with five points whose tips lie on the circle of radius 1.
float star(vec2 p)
{
    const float SECTOR = 1.2566371;
    float angle = mod(atan(p.x, p.y) + SECTOR * 0.5, SECTOR) - SECTOR * 0.5;
    vec2 q = length(p) * vec2(cos(angle), abs(sin(angle)));
    const vec2 TIP = vec2(1.0, 0.0), DENT = vec2(0.4045, 0.2939);
    vec2 edge = DENT - TIP;
    return dot(q - TIP, normalize(vec2(-edge.y, edge.x)) * -1.0);
}

void main()
{
    float place = clamp(floor(v_Place.x / 2.0 + 1.5), 0.0, 2.0);
    float value = place < 0.5 ? _Uv1 : place < 1.5 ? _Uv2 : _Uv3;
    vec2 p = (v_Place - vec2((place - 1.0) * 2.0, 0.0)) * 1.2;
    float off = star(p), pixel = fwidth(v_Place.y) * 1.2;
    float body = clamp(0.5 - off / pixel, 0.0, 1.0), rim = clamp(0.5 - (off - 0.16) / pixel, 0.0, 1.0);

    float won = mod(value, 2.0), difficulty = floor(value / 2.0);
    vec3 light = difficulty < 0.5 ? vec3(0.35, 0.78, 1.0) : difficulty < 1.5 ? vec3(1.0, 0.66, 0.15) : vec3(1.0, 0.27, 0.24);
    vec3 color = mix(vec3(0.13, 0.18, 0.30), light * (0.82 + 0.35 * p.y) + 0.12, won);
    o_Color = vec4(color * body, 1.0) * rim;
    o_Color.rgb = mix(vec3(0.015, 0.025, 0.055) * rim, color, body);
    o_Color.a = rim;
}
