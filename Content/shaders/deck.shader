// The hangar's polished floor, on a plane: tiles, and rings of light round the origin. It lets a little through of what lies below it.
name Scene/Deck
queue 2500
blend premultiplied
depth test
property _Tint 0.3 0.68 1 1
property _Radius 2.7

varying vec2 v_Place;

#vertex
void main()
{
    vec4 world = e_World * vec4(a_Position, 1.0);
    v_Place = world.xz;
    gl_Position = e_ViewProjection * world;
}

#fragment
uniform vec4 _Tint;
uniform float _Radius;

// 1 within that width of 0; far away it grows faint instead of breaking up.
float stroke(float off, float width, float pixel)
{
    return clamp((width - abs(off)) / pixel + 0.5, 0.0, 1.0) * min(1.0, 2.0 * width / pixel);
}

void main()
{
    float far = length(v_Place) / _Radius;
    float pixel = fwidth(far);
    vec2 tile = fract(v_Place / 1.5) - 0.5;
    vec2 tilePixel = fwidth(v_Place / 1.5);
    float joints = max(stroke(tile.x, 0.012, tilePixel.x), stroke(tile.y, 0.012, tilePixel.y)) * step(1.14, far);
    joints = max(joints, max(stroke(far - 1.14, 0.012, pixel), stroke(far - 0.3, 0.006, pixel)));

    float dashes = step(0.35, fract(atan(v_Place.y, v_Place.x) * 1.91 + e_Time * 0.05));
    float lit = stroke(far - 1.0, 0.016, pixel) + 0.6 * dashes * stroke(far - 0.74, 0.008, pixel) + 0.2 * exp(-abs(far - 1.0) * 9.0);
    float shadow = 1.0 - 0.55 * exp(-far * far * 3.5);
    vec3 steel = (vec3(0.05, 0.065, 0.095) + vec3(0.1, 0.125, 0.16) * exp(-far * far * 0.3)) * shadow * (1.0 - 0.5 * joints);

    // Only near the stand is there an image to show; further out the stars would shine through.
    float cover = mix(0.8, 1.0, smoothstep(0.9, 1.5, far));
    o_Color = vec4(steel * cover + _Tint.rgb * lit, cover);
}
