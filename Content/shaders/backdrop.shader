// A premultiplied picture at infinity, such as a planet. Draw it on a quad: it stays upright and faces the camera, in the
// direction in which the object stands from the origin, and as large as it would look from there.
name Scene/Backdrop
queue 1200
blend premultiplied
cull none
depth none
property _Tint 1 1 1 1

varying vec2 v_Uv;

#vertex
void main()
{
    vec3 centre = e_World[3].xyz;
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), centre));
    vec2 corner = a_Position.xy * vec2(length(e_World[0].xyz), length(e_World[1].xyz));
    vec3 direction = centre + right * corner.x + cross(normalize(centre), right) * corner.y;
    v_Uv = a_Uv;
    gl_Position = (e_ViewProjection * vec4(direction, 0.0)).xyww * vec4(1.0, 1.0, 0.999, 1.0);
}

#fragment
uniform sampler2D _MainTex;
uniform vec4 _Tint;

void main()
{
    o_Color = texture(_MainTex, v_Uv) * vec4(_Tint.rgb, 1.0);
}
