// Clouds at infinity. Draw it on a cube; the object's rotation turns the sky.
// With a focus, which takes a sphere, they draw together there and are the sharper for it.
name Scene/Sky
queue 1000
cull none
depth none
property _Sky space/sky_skein
property _Tint 1 1 1 1
property _Focus 0 0 0 0

varying vec3 v_Direction;

#vertex
uniform vec4 _Focus; // a direction, and how strongly, from 0 to 0.7

void main()
{
    v_Direction = normalize(a_Position) - _Focus.xyz * mat3(e_World) * _Focus.w;
    gl_Position = (e_ViewProjection * vec4(mat3(e_World) * a_Position, 0.0)).xyww * vec4(1.0, 1.0, 0.999, 1.0);
}

#fragment
uniform samplerCube _Sky;
uniform vec4 _Tint;

void main()
{
    // Always seen larger than it is painted, so the filter between levels would only cost time.
    o_Color = vec4(textureLod(_Sky, v_Direction, 0.0).rgb * _Tint.rgb, 1.0);
}
