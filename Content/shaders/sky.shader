// Clouds at infinity. Draw it on a cube; the object's rotation turns the sky.
name Scene/Sky
queue 1000
cull none
depth none
property _Sky space/sky_skein
property _Tint 1 1 1 1

varying vec3 v_Direction;

#vertex
void main()
{
    v_Direction = a_Position;
    gl_Position = (e_ViewProjection * vec4(mat3(e_World) * a_Position, 0.0)).xyww * vec4(1.0, 1.0, 0.999, 1.0);
}

#fragment
uniform samplerCube _Sky;
uniform vec4 _Tint;

void main()
{
    o_Color = vec4(texture(_Sky, v_Direction).rgb * _Tint.rgb, 1.0);
}
