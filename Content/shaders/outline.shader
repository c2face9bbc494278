// A line round a hull: its back faces, grown along their normals. The width is a share of the picture's height.
name Custom/Outline
queue 2600
blend alpha
cull front
depth test
property _Color 1 1 1 1
property _Width 0.003

varying vec4 v_Color;

#vertex
uniform vec4 _Color;
uniform float _Width;

void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    vec3 normal = normalize(mat3(e_World) * a_Normal);
    float unit = length(vec3(e_ViewProjection[0].y, e_ViewProjection[1].y, e_ViewProjection[2].y));
    v_Color = _Color;
    gl_Position = e_ViewProjection * (world + vec4(normal, 0.0) * (2.0 * _Width * (e_ViewProjection * world).w / unit));
}

#fragment
void main()
{
    o_Color = v_Color;
}
