// An outline whose colour runs from the first above to the second below.
name Custom/Outline (Double)
queue 2600
blend alpha
cull none
depth test
property _Color 1 1 1 1
property _Color2 1 1 1 1
property _Width 0.003

varying vec4 v_Color;

#vertex
uniform vec4 _Color, _Color2;
uniform float _Width;

const float BEHIND = 0.8; // so far back that the hull hides all but the silhouette

void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    vec3 normal = normalize(mat3(e_World) * a_Normal);
    float unit = length(vec3(e_ViewProjection[0].y, e_ViewProjection[1].y, e_ViewProjection[2].y));
    v_Color = mix(_Color2, _Color, smoothstep(-0.4, 0.4, normal.y));
    world.xyz += normal * (3.0 * _Width * (e_ViewProjection * world).w / unit);
    world.xyz += normalize(world.xyz - e_Camera) * BEHIND;
    gl_Position = e_ViewProjection * world;
}

#fragment
void main()
{
    o_Color = v_Color;
}
