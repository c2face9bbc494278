// A mesh of stars at infinity.
name Scene/Stars
queue 1100
blend premultiplied
cull none
depth none
property _Tint 1 1 1 1

varying vec3 v_Place; // within the quad; whether it has rays
varying vec3 v_Color;

#vertex
uniform vec4 _Tint;

void main()
{
    v_Place = vec3(a_Uv, a_Uv2.x);
    v_Color = a_Color.rgb * _Tint.rgb * (0.88 + 0.12 * sin(e_Time * 2.0 + a_Color.r * 900.0));
    gl_Position = (e_ViewProjection * vec4(mat3(e_World) * a_Position, 0.0)).xyww * vec4(1.0, 1.0, 0.999, 1.0);
}

#fragment
void main()
{
    vec2 p = abs(v_Place.xy);
    float core = max(1.0 - length(p) * (1.0 + 2.5 * v_Place.z), 0.0);
    float rays = v_Place.z * pow(max(1.0 - length(p), 0.0), 2.5) * (exp(-min(p.x, p.y) * 22.0) * 0.7 + 0.15);
    o_Color = vec4(v_Color * (core * core * 1.7 + rays), 0.0);
}
